import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View, type HostInstance, type ViewProps } from 'react-native';

/**
 * For browsers, which don't display pages behind others. On return, they would run all their animations, old and new.
 */
export function AnimatedView(props: ViewProps) {
  const view = useRef<HostInstance>(null);
  const { animationKeyframes } = StyleSheet.flatten(props.style) as { animationKeyframes?: object };
  useLayoutEffect(() => {
    if (!animationKeyframes) return undefined;
    const element = view.current as unknown as HTMLElement;
    const finish = () => {
      element.style.animationDelay = '-99s';
    };
    const handleEnd = ({ target }: Event) => target === element && finish();
    if (!element.checkVisibility()) finish();
    element.addEventListener('animationend', handleEnd);
    return () => {
      element.removeEventListener('animationend', handleEnd);
      element.style.removeProperty('animation-delay');
    };
  }, [animationKeyframes]);
  return <View {...props} ref={view} />;
}
