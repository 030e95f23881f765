import { useState } from 'react';
import { USE_NATIVE_TABS, useTabBarMode } from '@/components/sheet/tabBarMode';
import { armHomeScrollRestore } from '@/utils/home/HomeScrollMemory';
import { LegacyTabStack } from './LegacyTabStack';
import { NativeHomeTabs } from './NativeHomeTabs';

/** Switches the tab bar when the window changes, and keeps the scroll position of the home tab. */
function TabsForWindow() {
  const { nativeTabs } = useTabBarMode();
  const [areNative, setAreNative] = useState(nativeTabs);
  if (areNative !== nativeTabs) {
    setAreNative(nativeTabs);
    armHomeScrollRestore();
  }
  return nativeTabs ? <NativeHomeTabs /> : <LegacyTabStack />;
}

/** The five tabs. */
export const AdaptiveHomeTabs = USE_NATIVE_TABS ? TabsForWindow : LegacyTabStack;
