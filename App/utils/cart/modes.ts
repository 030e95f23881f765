/** What tells one kind of cart or order from another. */
interface Kind {
  cartUsage?: string;
}

export const isExpressMode = (cart?: Kind) => cart?.cartUsage === 'EXPRESS';
