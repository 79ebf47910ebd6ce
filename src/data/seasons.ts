/** The year's seasons as dates and tables number them. */
export const SPRING = 0
export const SUMMER = 1
export const AUTUMN = 2
export const WINTER = 3
