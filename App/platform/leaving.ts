/** A phone lets an app end what it has begun. */
export const isLeaving = () => false;
