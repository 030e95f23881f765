import type { Context, Next } from 'hono';
import { bareCode } from '../product/catalogue';

/** Which products of an order or receipt their buyer has reviewed. */
export function createReviewed() {
  const reviewed = new Set<string>();
  const keyOf = (order: string, product: string) => `${order}/${bareCode(product)}`;
  return {
    has: (order: string, product: string) => reviewed.has(keyOf(order, product)),
    /** Goes along with the request that brings reviews, and remembers those that were taken. */
    async follow(c: Context, next: Next) {
      await next();
      const { errorCode } = (await c.res.clone().json()) as { errorCode?: string };
      if (!c.res.ok || errorCode) return;
      const { reviews = [] } = await c.req.json<{ reviews?: { productCode: string }[] }>();
      for (const { productCode } of reviews) reviewed.add(keyOf(c.req.param('order') ?? '', productCode));
    },
  };
}
export type Reviewed = ReturnType<typeof createReviewed>;
