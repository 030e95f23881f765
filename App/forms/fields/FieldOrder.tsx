import { createContext, useContext, useEffect, useEffectEvent, useState, type PropsWithChildren } from 'react';

/** What brings the keyboard to a field, by the field's place in the form. */
type Order = Map<number, () => void>;

const FieldOrder = createContext<Order>(new Map());
const Place = createContext(0);

/** The fields of one form: the keyboard's "next" goes from one to the other. */
export function FieldChain({ children }: PropsWithChildren) {
  const [order] = useState<Order>(() => new Map());
  return <FieldOrder value={order}>{children}</FieldOrder>;
}

export const FieldPlace = Place;

/** Joins a field to its form. What it returns brings the keyboard to the field after it, if there is one. */
export function useNextField(focus: () => void) {
  const order = useContext(FieldOrder);
  const place = useContext(Place);
  const focusNow = useEffectEvent(focus);
  useEffect(() => {
    const enter = () => focusNow();
    order.set(place, enter);
    return () => {
      if (order.get(place) === enter) order.delete(place);
    };
  }, [order, place]);
  return () => {
    const next = Math.min(...[...order.keys()].filter((other) => other > place));
    order.get(next)?.();
  };
}
