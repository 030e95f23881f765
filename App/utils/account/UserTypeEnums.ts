/** What the shop's staff are to the staff discount. */
export enum UserType {
  Staff,
  Spouse,
  NonStaff,
}

/** What a member's card looks like. */
export enum UserTier {
  Diamond,
  VIP,
  Normal,
}
