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

export const upperSnake = (name: string) => name.replace(/[^A-Z_](?=[A-Z])|[A-Z](?=[A-Z][a-z])/g, '$&_').toUpperCase();

/** Maps each creator's name to a function from its arguments to the action's payload. */
type ActionTable = Record<string, (...args: never[]) => object>;

type ActionOf<T extends ActionTable, K extends keyof T> = ReturnType<T[K]> & { type: UpperSnake<K & string> };
type Creators<T extends ActionTable> = { [K in keyof T]: (...args: Parameters<T[K]>) => ActionOf<T, K> };
type Types<T extends ActionTable> = { [K in keyof T as UpperSnake<K & string>]: UpperSnake<K & string> };
type Handlers<T extends ActionTable, S> = {
  [K in keyof T as UpperSnake<K & string>]?: (state: S, action: ActionOf<T, K>) => S;
};

interface SliceReducer<S, Unanswered> {
  (state: S | undefined, action: { type: string }): S;
  /** Exists only at compile time: the names of the creators that this reducer doesn't handle, so that workers must. */
  unanswered?: Unanswered;
}

/** The action that every slice handles. */
const commonActions = {
  /**
   * A member has logged out, or their account has been deleted. It resets each slice, except for the fields that the
   * slice keeps explicitly.
   */
  memberLeft: () => ({ time: Date.now() }),
};

const merge = <S>(state: S, { type, ...fields }: { type: string }): S => ({ ...state, ...fields });

/** Handlers for creators whose values are simply merged into the state. */
export const mergeHandlers = <T extends ActionTable>(table: T) =>
  Object.fromEntries(Object.keys(table).map((name) => [upperSnake(name), merge])) as {
    [K in keyof T as UpperSnake<K & string>]: typeof merge;
  };

/** Handles `memberLeft` in slices that keep some fields. */
export const resetExcept =
  <S extends object>(initial: S, ...kept: readonly (keyof S)[]) =>
  (state: S): S => ({ ...initial, ...Object.fromEntries(kept.map((field) => [field, state[field]])) });

/** For actions that change nothing in this slice. */
export const unchanged = <S>(state: S) => state;

/**
 * Derives everything that a slice needs from one table: its creators, its action types and its reducer. Types are plain
 * global strings without the slice's name, so two slices can handle the same action.
 */
export function defineActions<Own extends ActionTable>(own: Own) {
  type T = Own & typeof commonActions;
  const table: ActionTable = { ...commonActions, ...own };
  // Computed once here instead of for each action.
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
