/*
 * Adds two items of type 'book', whose descriptions tell the player to pick them in the bag to
 * read them.
 */
import { VILLAGE } from '../../village-name'
import type { Layer } from '../../merge'
import type { Tables } from '../../types'

export const books = {
  items: {
    village_book: {
      name: '村史册',
      type: 'book',
      desc: `沈先生手抄的一册${VILLAGE}旧事，末页还空着。在行囊里选中它，点「翻看」。`,
    },
    people_book: {
      name: '人物册',
      type: 'book',
      desc: '沈先生誊的村里人物册，见过的人才会记上头像。在行囊里选中它，点「翻看」。',
    },
  },
} satisfies Layer<Tables>
