/** `getCategories` → `GET_CATEGORIES`, `setCMSNotificationEnable` → `SET_CMS_NOTIFICATION_ENABLE` */
type UpperSnake<S extends string, Before extends string = '_'> = S extends `${infer C}${infer Rest}`
  ? `${StartsWord<C, Rest, Before> extends true ? '_' : ''}${Uppercase<C>}${UpperSnake<Rest, C>}`
  : '';
type StartsWord<C extends string, Rest extends string, Before extends string> =
  IsCapital<C> extends false
    ? false
    : Before extends '_'
      ? false
      : IsCapital<Before> extends false
        ? true
        : Rest extends `${infer Next}${string}`
          ? IsSmall<Next>
          : false;
type IsCapital<C extends string> = C extends Lowercase<C> ? false : true;
type IsSmall<C extends string> = C extends Uppercase<C> ? false : true;

export const upperSnake = (name: string) =>
  name.replace(/(?<=[^A-Z_])(?=[A-Z])|(?<=[A-Z])(?=[A-Z][a-z])/g, '_').toUpperCase();

/** Creator name → function from the creator's arguments to what its action carries. */
type ActionTable = Record<string, (...args: never[]) => object>;

type ActionOf<T extends ActionTable, K extends keyof T> = ReturnType<T[K]> & { type: UpperSnake<K & string> };
type Creators<T extends ActionTable> = { [K in keyof T]: (...args: Parameters<T[K]>) => ActionOf<T, K> };
type Types<T extends ActionTable> = { [K in keyof T as UpperSnake<K & string>]: UpperSnake<K & string> };
type Handlers<T extends ActionTable, S> = {
  [K in keyof T as UpperSnake<K & string>]?: (state: S, action: ActionOf<T, K>) => S;
};

interface SliceReducer<S, Unanswered> {
  (state: S | undefined, action: { type: string }): S;
  /** For the compiler alone: names the creators that this reducer leaves to workers. */
  unanswered?: Unanswered;
}

/** The action that every slice handles. */
const common = {
  /** A member has logged out, or their account is gone. A slice then starts again, unless it says what it keeps. */
  memberLeft: () => ({ time: Date.now() }),
};

const merge = <S>(state: S, { type, ...fields }: { type: string }): S => ({ ...state, ...fields });

/** The handlers of creators whose values simply go into the fields of the same names. */
export const mergeHandlers = <T extends ActionTable>(table: T) =>
  Object.fromEntries(Object.keys(table).map((name) => [upperSnake(name), merge])) as {
    [K in keyof T as UpperSnake<K & string>]: typeof merge;
  };

/** Answers `memberLeft` where some fields outlive the member. */
export const keeping =
  <S extends object>(initial: S, ...kept: readonly (keyof S)[]) =>
  (state: S): S => ({ ...initial, ...Object.fromEntries(kept.map((field) => [field, state[field]])) });

/** For actions that only report something, or that leave this slice as it is. */
export const unchanged = <S>(state: S) => state;

/**
 * Turns one table into all that a slice needs: its creators, its action types (global texts without the slice's name,
 * so that two slices can answer one action) and its reducer, which takes a handler a type and gives back a new state.
 */
export function defineActions<Own extends ActionTable>(own: Own) {
  type T = Own & typeof common;
  const table: ActionTable = { ...common, ...own };
  // Each action would read its name again.
  const typeOf = new Map(Object.keys(table).map((name) => [name, upperSnake(name)]));
  const creators = Object.fromEntries(
    [...typeOf].map(([name, type]) => [name, (...args: never[]) => ({ ...table[name]?.(...args), type })]),
  ) as unknown as Creators<T>;
  const types = Object.fromEntries([...typeOf.values()].map((type) => [type, type])) as Types<T>;

  const reducerOf = <S, Answered extends keyof Handlers<T, S>>(
    initial: S,
    handlers: Pick<Handlers<T, NoInfer<S>>, Answered>,
  ): SliceReducer<S, { [K in keyof Own]: UpperSnake<K & string> extends Answered ? never : K }[keyof Own]> => {
    type Handler = (state: S, action: object) => S;
    const all = { MEMBER_LEFT: () => initial, ...handlers } as Record<string, Handler | undefined>;
    return (state = initial, action) => all[action.type]?.(state, action) ?? state;
  };

  return { creators, types, reducerOf };
}
