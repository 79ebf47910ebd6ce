import type { Coat } from '../../core/title/coats'

/** The cat's coats, in the order in which creation shows them. Without stops the sheet stays as it is drawn. */
export const COATS: Record<string, Coat> = {
  orange: { name: '橘虎斑' },
  black: {
    name: '墨猫',
    body: ['#14100f', '#2a2422', '#463c38'],
    pale: ['#2a2422', '#3e3532', '#5a4d47'],
  },
  white: {
    name: '雪团',
    body: ['#b8aea4', '#e0d8cc', '#f6f0e6'],
    pale: ['#c4bbb0', '#e6dfd3', '#faf6ee'],
  },
  silver: {
    name: '银灰',
    body: ['#4a4d52', '#7d8187', '#aeb2b6'],
    pale: ['#8e9297', '#c3c6c8', '#e6e7e6'],
  },
  cream: {
    name: '奶油',
    body: ['#b99a6c', '#e0c496', '#f3e2bc'],
    pale: ['#d8c8a8', '#efe3c8', '#faf3e2'],
  },
  brown: {
    name: '栗褐',
    body: ['#2f1c14', '#5e3a28', '#8a5c40'],
    pale: ['#8a6a52', '#bd9a7c', '#e0c6aa'],
  },
  tabby: {
    name: '狸花',
    body: ['#2c2a26', '#5d5648', '#8c846e'],
    pale: ['#8a8272', '#bdb5a0', '#e4ddc8'],
  },
  cow: {
    name: '奶牛',
    body: ['#c8bfb2', '#ebe4d8', '#faf6ee'],
    pale: ['#c8bfb2', '#ebe4d8', '#faf6ee'],
    spots: ['#17120f', '#2a221e', '#443a34'],
  },
}
