/** Whether a member gets the staff discount, as staff or as a spouse. */
export enum UserType {
  Staff,
  Spouse,
  NonStaff,
}

/** The tiers, each with its own style of membership card. */
export enum UserTier {
  Diamond,
  VIP,
  Normal,
}
