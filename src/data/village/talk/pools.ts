export interface BranchTopic {
  q: string
  opts: readonly { label: string; who?: string; reply: string; flag: string }[]
}
