/*
 * Draws the shops as bubbles on a ring that can be swiped, and lets the shopper choose the one in
 * the middle. The `VirtualNode` objects hold the position of each bubble and are changed in place;
 * after each turn their styles are copied into one shared value, which moves the bubbles without a
 * React render. Swipes and taps both end in `runToCenterWithAnimate`, which blocks further
 * gestures until its last frame. The chosen name is kept in the outer component, so it outlives a
 * change of window size.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, featureColors, textStyles, whiteAlpha } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { BrandSwitchVisibility } from './BrandSwitchVisibility';
import { getBrandSwitchConfig, type BrandSwitchConfig } from './config';
import { isGestureBlocked, markBlockEnd, markBlockStart, useGesture } from './gestures';
import { switchBrandController } from './switchBrandController';
import { initNodes, roundRate, type BrandNode } from './VirtualNode';

/** How far the ring turns in one frame, and how close to the middle counts as centred. */
const STEP = 0.02;
/**
 * A bubble at 0.51 can be chosen at once, while one at 0.52 is first turned to the middle.
 */
const NEAR = 0.015;
/**
 * The distance between neighbouring bubbles; it must match the spacing of the places in
 * `VirtualNode`.
 */
const SLOT = 0.25;

interface BubbleProps {
  node: BrandNode;
  index: number;
  /**
   * The styles of all bubbles, in the order of the nodes; each bubble reads only its own index.
   */
  places: SharedValue<readonly BrandNode['style'][]>;
  isChosen: boolean;
  press: () => void;
}
/** Moves without re-rendering. */
function Bubble({ node, index, places, isChosen, press }: BubbleProps) {
  const positionStyle = useAnimatedStyle(() => places.value[index] ?? {});
  return (
    <Animated.View style={[styles.bubble, positionStyle]}>
      {isChosen && <View style={[styles.halo, styles.wideHalo]} />}
      {isChosen && <View style={styles.halo} />}
      <Touchable accessibilityLabel={node.key} aria-selected={isChosen} onPress={press} style={styles.fill}>
        <Image source={node.src} style={styles.fill} />
      </Touchable>
    </Animated.View>
  );
}

interface Props {
  config: BrandSwitchConfig;
  chosen?: string;
  /**
   * Called after the shopper has confirmed, or directly if they have turned the question off.
   */
  onSelect: (brand: string) => void;
}

function Ring({ config, chosen, onSelect }: Props) {
  const { canvas, close } = config;
  // Created once per mount, because the nodes carry the current rotation. A new `config` therefore
  // has no effect on them until the ring is mounted again.
  const [nodes] = useState(() => initNodes(config, chosen));
  // `initNodes` puts the chosen shop first, so `nodes[0]` is that shop.
  const [selectNode, setSelectNode] = useState(chosen ? nodes[0] : undefined);
  const positions = useSharedValue<readonly BrandNode['style'][]>(nodes.map(({ style }) => style));
  const currDx = useRef(0);

  // Turns all nodes by the same share, which keeps their spacing. The new array must be assigned
  // after the loop, since the shared value doesn't notice changes inside the nodes.
  function rotateRing(diff: number) {
    for (const node of nodes) node.addDiffRate(diff);
    positions.value = nodes.map(({ style }) => style);
  }

  /** Turns the ring until the item at this position is in the middle. */
  function runToCenterWithAnimate(rate: number) {
    // The block is shared by the whole module, so the last frame must lift it, or the ring would
    // go on ignoring swipes and taps.
    markBlockStart();
    const direction = rate > 0.5 ? -1 : 1;
    let distance = roundRate(Math.abs(0.5 - rate));
    const animateStep = () => {
      // The last step takes whatever is left, so the bubble stops exactly in the middle. From 0.75
      // the distance is 0.25: eleven steps of 0.02 leave 0.03, which the twelfth frame covers. A
      // distance of 0 takes one frame without movement.
      const rotation = distance >= 2 * STEP ? STEP : distance;
      rotateRing(direction * rotation);
      distance = roundRate(distance - rotation);
      if (distance > 0) requestAnimationFrame(animateStep);
      else markBlockEnd();
    };
    requestAnimationFrame(animateStep);
  }

  const panHandlers = useGesture({
    onStart: () => {
      currDx.current = 0;
    },
    onMove(dx) {
      // `dx` counts from the start of the gesture, so only the part since the last event is
      // applied. Going from 10 to 25 on a window 375 wide turns the ring by 15 / 375 = 0.04.
      const next = Math.trunc(dx);
      if (next !== currDx.current) rotateRing(roundRate((next - currDx.current) / canvas.width));
      currDx.current = next;
    },
    onEnd(isToLeft) {
      // Sorts a copy, because the order of `nodes` ties each bubble to its style.
      const [nearest] = [...nodes].sort((one, other) => one.getDistanceForCenter() - other.getDistanceForCenter());
      // After a swipe to the left with the nearest bubble at 0.42, the target is 0.67, where its
      // right neighbour is. With the nearest at 0.58, that bubble itself moves on to the middle.
      const rate = nearest?.rate ?? 0.5;
      // The ring continues in the direction of the swipe.
      if (isToLeft) runToCenterWithAnimate(rate < 0.5 ? rate + SLOT : rate);
      else runToCenterWithAnimate(rate > 0.5 ? rate - SLOT : rate);
    },
  });

  // A tap on a bubble away from the middle only turns the ring; a second tap, once it is centred,
  // selects it.
  function pressNode(node: BrandNode) {
    if (isGestureBlocked()) return;
    const chooseNode = () => {
      setSelectNode(node);
      onSelect(node.key);
    };
    if (node !== selectNode && node.getDistanceForCenter() <= NEAR) {
      if (AppStore.getState().base.isDoNotRemindMeWhenSwitchBrand) chooseNode();
      else
        switchBrandController((isTicked) => {
          // Runs only on confirmation, so cancelling the popup leaves both the preference and the
          // selection unchanged.
          AppStore.dispatch(BaseActions.setDoNotRemindMeWhenSwitchBrand(isTicked));
          chooseNode();
        });
    }
    // Also runs after a selection, to remove the small offset that `NEAR` allows.
    runToCenterWithAnimate(node.rate);
  }

  // Wider than the window, so only a shallow arc is seen. At a width of 375 the disc measures
  // 562.5 and starts at -93.75, which centres it.
  const disc = 1.5 * canvas.width;
  return (
    <View style={styles.layer}>
      <View
        style={[
          styles.disc,
          { width: disc, height: disc, borderRadius: disc / 2, left: -canvas.width / 4, top: 149 + canvas.top - disc },
        ]}
      />
      <View {...panHandlers} style={[styles.area, { top: canvas.top }]}>
        <Touchable
          accessibilityLabel={I18n.t('close')}
          onPress={BrandSwitchVisibility.hide}
          style={[styles.close, close]}
        >
          <Image source={Images.closeIcon} color={palette.onDark} style={styles.closeIcon} />
        </Touchable>
        <Text style={[styles.name, { top: close.top + 1.2 * close.width }]}>{selectNode?.key}</Text>
        {nodes.map((node, index) => (
          <Bubble
            // The first brand may be on the ring twice.
            key={index}
            {...{ node, index, places: positions }}
            isChosen={node === selectNode}
            press={() => pressNode(node)}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * Changing the key mounts a new ring with positions for the new size, and `chosen` puts the same
 * shop in its middle.
 */
export function BrandRing() {
  const { width, height } = useWindowDimensions();
  const [chosen, setChosen] = useState<string>();
  return (
    <Ring
      key={`${width} ${height}`}
      config={getBrandSwitchConfig({ width, height })}
      chosen={chosen}
      onSelect={setChosen}
    />
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, overflow: 'hidden', backgroundColor: whiteAlpha(0.32) },
  disc: { position: 'absolute', backgroundColor: featureColors.brandRing.disc },
  area: { position: 'absolute', left: 0, right: 0, height: 219 },
  close: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: featureColors.brandRing.close,
  },
  closeIcon: { width: 13, height: 13 },
  name: {
    ...textStyles.button,
    ...font('Roboto-Bold'),
    position: 'absolute',
    width: '100%',
    height: 24,
    textAlign: 'center',
  },
  bubble: { position: 'absolute' },
  fill: { width: '100%', height: '100%' },
  halo: { position: 'absolute', inset: '-10%', borderRadius: 999, backgroundColor: whiteAlpha(0.3) },
  wideHalo: { inset: '-15%' },
});
