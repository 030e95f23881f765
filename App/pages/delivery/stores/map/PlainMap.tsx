import { createContext, useContext, useMemo, useState } from 'react';
import { PanResponder, Platform, StyleSheet, Text, View, type GestureResponderEvent } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles, whiteAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { MARKER_SIZE, type MapProps, type MarkerProps, type Coordinates } from '@/platform/map/types';
import { HEIGHT, landPaths, projectToMap, WIDTH } from './coast';

/**
 * How much the map shows at first, in map units. It has no street names, so the surroundings have to show where it is.
 */
const SHOWN = 20;
const FARTHEST = 1 / 24;
const NEAREST = 4;

interface Window {
  /** The centre, in map units. */
  x: number;
  y: number;
  zoom: number;
  width: number;
  height: number;
}
/** Pixels per map unit. */
const scaleOf = ({ zoom, width, height }: Window) => (zoom * Math.min(width, height)) / SHOWN;

const within = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);
const enlarged = (window: Window, factor: number): Window => ({
  ...window,
  zoom: within(window.zoom * factor, FARTHEST, NEAREST),
});
const moved = (window: Window, right: number, down: number): Window => ({
  ...window,
  x: within(window.x - right / scaleOf(window), 0, WIDTH),
  y: within(window.y - down / scaleOf(window), 0, HEIGHT),
});

/** Centres the map on a marker that gets keyboard focus while out of view. */
function revealed(window: Window, point: { x: number; y: number }): Window {
  const scale = scaleOf(window);
  const isOut = (distance: number, length: number, size: number) => Math.abs(distance) * scale > length / 2 + size;
  return isOut(point.x - window.x, window.width, MARKER_SIZE.width) ||
    isOut(point.y - window.y, window.height, MARKER_SIZE.height)
    ? { ...window, ...point }
    : window;
}

/** The position of the touches, and the distance between two of them. */
function fingersOf({ nativeEvent: { touches } }: GestureResponderEvent) {
  const [one, other] = touches;
  if (!one) return { count: 0, x: 0, y: 0, apart: 1 };
  if (!other) return { count: 1, x: one.pageX, y: one.pageY, apart: 1 };
  const [x, y] = [(one.pageX + other.pageX) / 2, (one.pageY + other.pageY) / 2];
  return { count: 2, x, y, apart: Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY) || 1 };
}

/** One finger pans the map, two zoom it. */
function createGesture(change: (how: (window: Window) => Window) => void) {
  let last: ReturnType<typeof fingersOf> | undefined;
  return PanResponder.create({
    onMoveShouldSetPanResponder: (event, { dx, dy }) => Math.hypot(dx, dy) > 4 || fingersOf(event).count > 1,
    onPanResponderGrant: (event) => {
      last = fingersOf(event);
    },
    onPanResponderMove(event) {
      const [before, now] = [last, fingersOf(event)];
      last = now;
      // When a finger is added or lifted, the gesture starts again from there.
      if (before && before.count === now.count)
        change((window) => moved(enlarged(window, now.apart / before.apart), now.x - before.x, now.y - before.y));
    },
    onPanResponderTerminationRequest: () => false,
  }).panHandlers;
}

interface Frame {
  scale: number;
  /** Scale of the markers: at full size, they would hide the city and each other when zoomed out. */
  size: number;
  holds: (point: { x: number; y: number }) => boolean;
}
const FrameContext = createContext<Frame>({ scale: 1, size: 1, holds: () => true });
const RevealContext = createContext<(at: Coordinates) => void>(() => {});

/** The visible area and its surroundings. It moves in steps, so that most moves re-render no marker. */
function useFrame(window: Window): Frame {
  const scale = scaleOf(window);
  const size = within(Math.sqrt(window.zoom), 0.4, 1);
  const [width, height] = [window.width / scale, window.height / scale];
  const [column, row] = [Math.round(window.x / width), Math.round(window.y / height)];
  return useMemo(
    () => ({
      scale,
      size,
      holds: (point) =>
        Math.abs(point.x - column * width) < 1.5 * width && Math.abs(point.y - row * height) < 1.5 * height,
    }),
    [scale, size, column, row, width, height],
  );
}

/** A map of the coastline that can be panned and zoomed, for use where no map service is available. */
export function Map({ centre, shopper, children }: MapProps) {
  const [shown, setShown] = useState(centre);
  const [window, setWindow] = useState<Window>(() => ({ ...projectToMap(centre), zoom: 1, width: 0, height: 0 }));
  if (shown !== centre) {
    setShown(centre);
    setWindow({ ...window, ...projectToMap(centre), zoom: Math.max(window.zoom, 1) });
  }
  const [gesture] = useState(() => createGesture(setWindow));
  const [reveal] = useState(() => (at: Coordinates) => setWindow((now) => revealed(now, projectToMap(at))));
  const frame = useFrame(window);
  const zoom = (factor: number) => setWindow((now) => enlarged(now, factor));
  const wheel = { onWheel: ({ deltaY }: { deltaY: number }) => zoom(2 ** (-deltaY / 400)) };

  const { width, height } = window;
  const { scale } = frame;
  const [left, top] = [window.x - width / scale / 2, window.y - height / scale / 2];
  return (
    <View
      {...gesture}
      {...wheel}
      onLayout={({ nativeEvent: { layout } }) =>
        setWindow((now) => ({ ...now, width: layout.width, height: layout.height }))
      }
      style={[styles.map, own]}
    >
      {scale > 0 && (
        <>
          <Svg width={width} height={height} viewBox={`${left} ${top} ${width / scale} ${height / scale}`}>
            <Path d={landPaths.mainland} fill={featureColors.map.beyond} />
            <Path
              d={landPaths['hong-kong']}
              fill={featureColors.map.land}
              stroke={featureColors.map.shore}
              strokeWidth={1 / scale}
            />
          </Svg>
          <View
            pointerEvents="box-none"
            style={[
              styles.markers,
              {
                width: WIDTH * scale,
                height: HEIGHT * scale,
                transform: [{ translateX: -left * scale }, { translateY: -top * scale }],
              },
            ]}
          >
            <FrameContext value={frame}>
              {shopper && <Dot at={shopper} />}
              <RevealContext value={reveal}>{children}</RevealContext>
            </FrameContext>
          </View>
        </>
      )}
      <View style={styles.zoom}>
        <Touchable accessibilityLabel={I18n.t('storeLocator.zoomIn')} onPress={() => zoom(2)} style={styles.button}>
          <Text style={styles.sign}>+</Text>
        </Touchable>
        <Touchable
          accessibilityLabel={I18n.t('storeLocator.zoomOut')}
          onPress={() => zoom(1 / 2)}
          style={styles.button}
        >
          <Text style={styles.sign}>−</Text>
        </Touchable>
      </View>
      <Text style={styles.source}>© OpenStreetMap contributors</Text>
    </View>
  );
}

/** The position of a place on the map, or undefined if it is outside the frame. */
function useSpot(at: Coordinates) {
  const { scale, size, holds } = useContext(FrameContext);
  const point = projectToMap(at);
  return holds(point) ? { left: point.x * scale, top: point.y * scale, transform: [{ scale: size }] } : undefined;
}

function Dot({ at }: { at: Coordinates }) {
  const spot = useSpot(at);
  return spot ? <View style={[styles.dot, spot]} /> : null;
}

export function Marker({ at, name, isChosen, zIndex, onPress, children }: MarkerProps) {
  const spot = useSpot(at);
  const reveal = useContext(RevealContext);
  if (!spot) return null;
  return (
    <Touchable
      accessibilityLabel={name}
      aria-pressed={isChosen}
      onPress={onPress}
      onFocus={() => reveal(at)}
      style={[styles.marker, spot, { zIndex }]}
    >
      {children}
    </Touchable>
  );
}

/** Keeps the browser from zooming the page when the map is pinched. */
const own: object = { touchAction: 'none' };

const DOT = 16;
const styles = StyleSheet.create({
  // With `hidden`, a browser would still scroll to a marker that gets keyboard focus.
  map: {
    ...StyleSheet.absoluteFill,
    overflow: Platform.OS === 'web' ? ('clip' as 'hidden') : 'hidden',
    userSelect: 'none',
    backgroundColor: featureColors.map.sea,
  },
  markers: { position: 'absolute', top: 0, left: 0 },
  marker: {
    position: 'absolute',
    ...MARKER_SIZE,
    marginLeft: -MARKER_SIZE.width / 2,
    marginTop: -MARKER_SIZE.height,
    transformOrigin: 'bottom',
  },
  dot: {
    position: 'absolute',
    width: DOT,
    height: DOT,
    marginLeft: -DOT / 2,
    marginTop: -DOT / 2,
    borderWidth: 3,
    borderRadius: DOT / 2,
    borderColor: palette.card,
    backgroundColor: palette.active,
  },
  // The page's own buttons are on the other side, and a panel can push them up to here in a short window.
  zoom: {
    position: 'absolute',
    top: 28,
    left: 16,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: palette.card,
  },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  sign: { ...textStyles.total, color: palette.brand },
  source: {
    ...textStyles.finePrint,
    position: 'absolute',
    top: 0,
    left: 0,
    paddingHorizontal: 6,
    paddingVertical: 2,
    backgroundColor: whiteAlpha(0.8),
  },
});
