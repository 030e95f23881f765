import { NavigationContext } from '@react-navigation/native';
import {
  Component,
  startTransition,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ComponentType,
  type PropsWithChildren,
  type ReactNode,
  type RefObject,
} from 'react';
import { reportError } from '@/platform/errors';
import { onNetworkChange } from '@/platform/network';
import { openNewerBuild } from '@/platform/newerBuild';
import { trackRequest } from '@/services/http/whenScreenLoaded';

interface Failing {
  /** Names the place in error reports. */
  name: string;
  Failed: ComponentType<{ retry: () => void; error: unknown }>;
}
/** `load` fetches its code before it is rendered. */
export type LazyComponent<Props = object> = ComponentType<Props> & { load?: () => Promise<unknown> };
interface Looks extends Failing {
  Waiting: ComponentType;
  /** Renders in the background, so that the shopper's current interaction isn't blocked. */
  isDeferred?: boolean;
}

class Boundary extends Component<
  PropsWithChildren<{ name: string; renderError: (error: unknown) => ReactNode }>,
  { failure?: { error: unknown } }
> {
  override state: { failure?: { error: unknown } } = {};

  static getDerivedStateFromError = (error: unknown) => ({ failure: { error } });

  override componentDidCatch(error: unknown) {
    reportError(error, this.props.name);
  }

  override render = () => (this.state.failure ? this.props.renderError(this.state.failure.error) : this.props.children);
}

/** Retries once a lost connection is back. In browsers, the code of a part may not have arrived without it. */
export function RetryOnline({ retry }: { retry: () => void }) {
  const handleReturn = useEffectEvent(retry);
  useEffect(() => {
    let isLost = false;
    return onNetworkChange(({ isConnected }) => {
      if (isConnected && isLost) handleReturn();
      isLost = !isConnected;
    });
  }, []);
  return null;
}

interface BoundaryProps extends Failing {
  /** Called before the automatic retry. */
  onReturn?: () => void;
}
/** Keeps a crash inside it from spreading to the rest of the app, and offers a retry. */
export function ErrorBoundary({ name, Failed, onReturn, children }: PropsWithChildren<BoundaryProps>) {
  const [tries, setTries] = useState(0);
  const retry = () => setTries(tries + 1);
  const retryOnline = () => {
    onReturn?.();
    retry();
  };
  return (
    <Boundary
      key={tries}
      name={name}
      renderError={(error) => (
        <>
          <Failed retry={retry} error={error} />
          <RetryOnline retry={retryOnline} />
        </>
      )}
    >
      {children}
    </Boundary>
  );
}

/**
 * A part of the app whose code is loaded when it is first rendered; in browsers, from a separate file. If the code
 * fails to load or crashes, the rest of the app remains usable. React's own `lazy` can wait another 300 ms before it
 * shows a part that has loaded.
 */
export function lazyComponent<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
  { Waiting, isDeferred = false, ...failing }: Looks,
): LazyComponent<Props> {
  let Part: ComponentType<Props> | undefined;
  const loadPart = async () => {
    Part = (await load()).default;
  };

  function Loader({ props, hasFailed }: { props: Props; hasFailed: RefObject<boolean> }) {
    const screen = useContext(NavigationContext);
    const isInFront = useEffectEvent(() => screen?.isFocused() !== false);
    const [loadResult, setLoadResult] = useState<{ error?: unknown }>({});
    // The code may arrive between this render and the effect.
    const [isHere] = useState(Part !== undefined);
    useEffect(() => {
      if (isHere) return undefined;
      let isWanted = true;
      const finishLoading = (next: typeof loadResult) => {
        if (!isWanted) return;
        if (isDeferred) startTransition(() => setLoadResult(next));
        else setLoadResult(next);
      };
      // Prefetching for later screens waits for this.
      trackRequest(loadPart()).then(
        () => finishLoading({}),
        async (error: unknown) => {
          if (!isWanted) return;
          // A tab that was left open may request code that the server no longer has. Restarting with the newer build
          // fixes that, but loses what was entered, so the shopper can first go back and finish a form: only a second
          // failure restarts the app, and only while the page is still open.
          if (hasFailed.current) await openNewerBuild(() => isWanted && isInFront()).catch(() => undefined);
          hasFailed.current = true;
          finishLoading({ error });
        },
      );
      return () => {
        isWanted = false;
      };
    }, [isHere, hasFailed]);
    if ('error' in loadResult) throw loadResult.error;
    return Part ? <Part {...props} /> : <Waiting />;
  }

  function Lazy(props: Props) {
    // Separate for each instance, so that a first failure on another page doesn't count as a failed retry.
    const hasFailed = useRef(false);
    // Only the shopper's own retry may restart the app.
    const forgetFailure = () => {
      hasFailed.current = false;
    };
    return (
      <ErrorBoundary {...failing} onReturn={forgetFailure}>
        <Loader props={props} hasFailed={hasFailed} />
      </ErrorBoundary>
    );
  }
  return Object.assign(Lazy, { load: loadPart });
}
