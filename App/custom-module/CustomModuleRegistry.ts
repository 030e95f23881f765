import { createElement, type ComponentType } from 'react';
import AlcoholModule from '@/components/kit/AlcoholModule';
import { BrandModule } from './brands/BrandModule';
import { BrandPromotionModule } from './brands/BrandPromotionModule';
import { BundleModule } from './products/BundleModule';
import { ClassifyModule } from './brands/ClassifyModule';
import { CollectionBannerModule } from './home/CollectionBannerModule';
import { HeroBannerModule } from './home/HeroBannerModule';
import { HybrisSwiperModule } from './home/HybrisSwiperModule';
import { PromotionGridModule } from './products/PromotionGridModule';
import { PromotionModule } from './products/PromotionModule';
import { later } from './later';
import type { CustomModuleProps } from './props';
import type { RegistryKey } from './webForAppNameMap';

/**
 * The renderers. It is looked into when a module is drawn, so a renderer may be added at any time. What does not stand at
 * the top of the home page comes `later`.
 */
const CustomModuleRegistry: { [Key in RegistryKey]?: ComponentType<CustomModuleProps> } = {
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
  BuyItAgainModule: later(() => import('./members/BuyItAgainModule')),
  FlagshipStoreModule: later(() => import('./brands/FlagshipStoreModule')),
  GrabCouponModule: later(() => import('./coupons/GrabCouponModule')),
  MagicModule: later(() => import('./home/MagicModule')),
  MemberPriceModule: later(() => import('./members/MemberPriceModule')),
  NavigationModule: later(() => import('./links/NavigationModule')),
  OnlineModule: later(() => import('./home/OnlineModule')),
  PosterModule: later(() => import('./home/PosterModule')),
  RectangleBannerModule: later(() => import('./home/RectangleBannerModule')),
  SquareBannerModule: later(() => import('./members/SquareBannerModule')),
  SquareCollectionBannerModule: later(() => import('./home/SquareCollectionBannerModule')),
  StoryGoodsModule: later(() => import('./members/StoryGoodsModule')),
  SwiperModule: later(() => import('./home/SwiperModule')),
  TextModule: later(() => import('./texts/TextModule')),
  textNotifModule: later(() => import('./texts/TextNotifModule')),
};
export default CustomModuleRegistry;
