/*
 * Maps registry keys to the components that draw the modules of a configured page. Components
 * imported at the top are loaded together with this table, while the others are passed to
 * `lazyModule` as import functions. `Module` translates a module's id into one of these keys,
 * looks the component up here while rendering and passes it the prepared configuration. A key
 * without an entry is allowed by the type and draws nothing.
 */
import { createElement, type ComponentType } from 'react';
import AlcoholModule from '@/components/kit/AlcoholModule';
import { BrandModule } from './brands/BrandModule';
import { BrandPromotionModule } from './brands/BrandPromotionModule';
import { ClassifyModule } from './brands/ClassifyModule';
import { CollectionBannerModule } from './home/CollectionBannerModule';
import { HeroBannerModule } from './home/HeroBannerModule';
import { HybrisSwiperModule } from './home/HybrisSwiperModule';
import { lazyModule } from './lazyModule';
import { BundleModule } from './products/BundleModule';
import { PromotionGridModule } from './products/PromotionGridModule';
import { PromotionModule } from './products/PromotionModule';
import type { CustomModuleProps } from './props';
import TextNotifModule from './texts/TextNotifModule';
import type { RegistryKey } from './webForAppNameMap';

/**
 * Three entries below share this import. The strips are named exports, so each entry wraps its own
 * as `default`, the shape in which a dynamic import delivers a default export. Repeated calls do
 * not load the file again, because the module system caches it.
 */
const loadStrips = () => import('./recommended/strips');

/**
 * The renderers. They are looked up when a module renders, so they can be added at any time. Those that the top of the
 * home page does not need use `lazyModule`.
 */
const CustomModuleRegistry: { [Key in RegistryKey]?: ComponentType<CustomModuleProps> } = {
  // The component gets none of the module's props, so the page's configuration has no effect on
  // it. The wrapper is created once, with the table; a new function on each render would make
  // React remount the component.
  AlcoholModule: () => createElement(AlcoholModule),
  BrandModule,
  BrandPromotionModule,
  BundleModule,
  ClassifyModule,
  CollectionBannerModule,
  HeroBannerModule,
  HybrisSwiperModule,
  PromotionGridModule,
  PromotionModule,
  textNotifModule: TextNotifModule,
  AmazonTilesModule: lazyModule(() => import('./personal/AmazonTilesModule')),
  BuyItAgainModule: lazyModule(() => import('./members/BuyItAgainModule')),
  DealsPickedModule: lazyModule(() => import('./personal/DealsPickedModule')),
  FavoriteBrandModule: lazyModule(() => import('./recommended/FavoriteBrandModule')),
  FlagshipStoreModule: lazyModule(() => import('./brands/FlagshipStoreModule')),
  GrabCouponModule: lazyModule(() => import('./coupons/GrabCouponModule')),
  inspiredByYourBrowsingModule: lazyModule(() =>
    loadStrips().then((all) => ({ default: all.InspiredByYourBrowsingModule })),
  ),
  MagicModule: lazyModule(() => import('./home/MagicModule')),
  MemberPriceModule: lazyModule(() => import('./members/MemberPriceModule')),
  MPhaggleModule: lazyModule(() => import('./recommended/MPhaggleModule')),
  NavigationModule: lazyModule(() => import('./links/NavigationModule')),
  OnlineModule: lazyModule(() => import('./home/OnlineModule')),
  PosterModule: lazyModule(() => import('./home/PosterModule')),
  RectangleBannerModule: lazyModule(() => import('./home/RectangleBannerModule')),
  SquareBannerModule: lazyModule(() => import('./members/SquareBannerModule')),
  SquareCollectionBannerModule: lazyModule(() => import('./home/SquareCollectionBannerModule')),
  StoryGoodsModule: lazyModule(() => import('./members/StoryGoodsModule')),
  SwiperModule: lazyModule(() => import('./home/SwiperModule')),
  TextModule: lazyModule(() => import('./texts/TextModule')),
  top10BrowseModule: lazyModule(() => loadStrips().then((all) => ({ default: all.Top10BrowseModule }))),
  top10PurchaseModule: lazyModule(() => loadStrips().then((all) => ({ default: all.Top10PurchaseModule }))),
  VerticalProductHeader: lazyModule(() => import('./endless/VerticalProductHeader')),
  VerticalProductModule: lazyModule(() => import('./endless/VerticalProductModule')),
};
/**
 * The object is deliberately not frozen: entries can be set or deleted at runtime, and the next
 * render of a module uses the change. The key also becomes part of the test ID, such as
 * `homeViewSwiperModule`, so renaming one affects tests that search for it.
 */
export default CustomModuleRegistry;
