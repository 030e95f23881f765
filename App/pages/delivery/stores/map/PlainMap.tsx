import { createContext, useContext, useMemo, useState } from 'react';
import { PanResponder, Platform, StyleSheet, Text, View, type GestureResponderEvent } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles, whiteAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { MARKER_SIZE, type MapProps, type MarkerProps, type Coordinates } from '@/platform/map/types';
import { preventPageZoom } from '@/platform/mouse';
import { HEIGHT, landPaths, projectToMap, WIDTH } from './coast';

/**
 * How much the map shows at first, in map units. It has no street names, so the surroundings have to show where it is.
 */
const INITIAL_EXTENT = 20;
const MIN_ZOOM = 1 / 24;
const MAX_ZOOM = 4;

interface Window {
  /** The centre, in map units. */
  x: number;
  y: number;
  zoom: number;
  width: number;
  height: number;
}
/** Pixels per map unit. */
const scaleOf = ({ zoom, width, height }: Window) => (zoom * Math.min(width, height)) / INITIAL_EXTENT;

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);
const zoomWindow = (window: Window, factor: number): Window => ({
  ...window,
  zoom: clamp(window.zoom * factor, MIN_ZOOM, MAX_ZOOM),
});
const panWindow = (window: Window, right: number, down: number): Window => ({
  ...window,
  x: clamp(window.x - right / scaleOf(window), 0, WIDTH),
  y: clamp(window.y - down / scaleOf(window), 0, HEIGHT),
});

/** Centres the map on a marker that gets keyboard focus while out of view. */
function revealPoint(window: Window, point: { x: number; y: number }): Window {
  const scale = scaleOf(window);
  const isOutside = (distance: number, length: number, size: number) => Math.abs(distance) * scale > length / 2 + size;
  return isOutside(point.x - window.x, window.width, MARKER_SIZE.width) ||
    isOutside(point.y - window.y, window.height, MARKER_SIZE.height)
    ? { ...window, ...point }
    : window;
}

/** The position of the touches, and the distance between two of them. */
function fingersOf({ nativeEvent: { touches } }: GestureResponderEvent) {
  const [firstFinger, secondFinger] = touches;
  if (!firstFinger) return { count: 0, x: 0, y: 0, distance: 1 };
  if (!secondFinger) return { count: 1, x: firstFinger.pageX, y: firstFinger.pageY, distance: 1 };
  const [x, y] = [(firstFinger.pageX + secondFinger.pageX) / 2, (firstFinger.pageY + secondFinger.pageY) / 2];
  return {
    count: 2,
    x,
    y,
    distance: Math.hypot(firstFinger.pageX - secondFinger.pageX, firstFinger.pageY - secondFinger.pageY) || 1,
  };
}

/** One finger pans the map, two zoom it. */
function createGesture(change: (getNext: (window: Window) => Window) => void) {
  let lastTouch: ReturnType<typeof fingersOf> | undefined;
  return PanResponder.create({
    onMoveShouldSetPanResponder: (event, { dx, dy }) => Math.hypot(dx, dy) > 4 || fingersOf(event).count > 1,
    onPanResponderGrant: (event) => {
      lastTouch = fingersOf(event);
    },
    onPanResponderMove(event) {
      const [previousTouch, touch] = [lastTouch, fingersOf(event)];
      lastTouch = touch;
      // When a finger is added or lifted, the gesture starts again from there.
      if (previousTouch && previousTouch.count === touch.count)
        change((window) =>
          panWindow(
            zoomWindow(window, touch.distance / previousTouch.distance),
            touch.x - previousTouch.x,
            touch.y - previousTouch.y,
          ),
        );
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
const RevealContext = createContext<(position: Coordinates) => void>(() => {});

/** The visible area and its surroundings. It moves in steps, so that most moves re-render no marker. */
function useFrame(window: Window): Frame {
  const scale = scaleOf(window);
  const size = clamp(Math.sqrt(window.zoom), 0.4, 1);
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
  const [shownCentre, setShownCentre] = useState(centre);
  const [mapWindow, setMapWindow] = useState<Window>(() => ({ ...projectToMap(centre), zoom: 1, width: 0, height: 0 }));
  if (shownCentre !== centre) {
    setShownCentre(centre);
    setMapWindow({ ...mapWindow, ...projectToMap(centre), zoom: Math.max(mapWindow.zoom, 1) });
  }
  const [gesture] = useState(() => createGesture(setMapWindow));
  const [revealPosition] = useState(
    () => (position: Coordinates) => setMapWindow((previous) => revealPoint(previous, projectToMap(position))),
  );
  const frame = useFrame(mapWindow);
  const zoom = (factor: number) => setMapWindow((previous) => zoomWindow(previous, factor));
  const wheelHandler = {
    // With the Ctrl key, it is a pinch on a trackpad, whose steps are smaller.
    onWheel: ({ deltaY, ctrlKey }: WheelEvent) => zoom(2 ** (-deltaY / (ctrlKey ? 100 : 400))),
  };

  const { width, height } = mapWindow;
  const { scale } = frame;
  const [left, top] = [mapWindow.x - width / scale / 2, mapWindow.y - height / scale / 2];
  return (
    <View
      ref={preventPageZoom}
      {...gesture}
      {...wheelHandler}
      onLayout={({ nativeEvent: { layout } }) =>
        setMapWindow((previous) => ({ ...previous, width: layout.width, height: layout.height }))
      }
      style={[styles.map, webStyle]}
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
              {shopper && <Dot coordinates={shopper} />}
              <RevealContext value={revealPosition}>{children}</RevealContext>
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
function useMapPosition(position: Coordinates) {
  const { scale, size, holds } = useContext(FrameContext);
  const point = projectToMap(position);
  return holds(point) ? { left: point.x * scale, top: point.y * scale, transform: [{ scale: size }] } : undefined;
}

function Dot({ coordinates }: { coordinates: Coordinates }) {
  const position = useMapPosition(coordinates);
  return position ? <View style={[styles.dot, position]} /> : null;
}

export function Marker({ coordinates, name, isChosen, zIndex, onPress, children }: MarkerProps) {
  const position = useMapPosition(coordinates);
  const revealPosition = useContext(RevealContext);
  if (!position) return null;
  return (
    <Touchable
      accessibilityLabel={name}
      aria-pressed={isChosen}
      onPress={onPress}
      onFocus={() => revealPosition(coordinates)}
      style={[styles.marker, position, { zIndex }]}
    >
      {children}
    </Touchable>
  );
}

/** Keeps the browser from zooming the page when the map is pinched. */
const webStyle: object = { touchAction: 'none' };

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
