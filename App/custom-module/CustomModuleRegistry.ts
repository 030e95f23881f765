import { createElement, type ComponentType } from 'react';
import AlcoholModule from '@/components/kit/AlcoholModule';
import { BrandModule } from './brands/BrandModule';
import { BrandPromotionModule } from './brands/BrandPromotionModule';
import { ClassifyModule } from './brands/ClassifyModule';
import { CollectionBannerModule } from './home/CollectionBannerModule';
import { HeroBannerModule } from './home/HeroBannerModule';
import { HybrisSwiperModule } from './home/HybrisSwiperModule';
import { later } from './later';
import { BundleModule } from './products/BundleModule';
import { PromotionGridModule } from './products/PromotionGridModule';
import { PromotionModule } from './products/PromotionModule';
import type { CustomModuleProps } from './props';
import type { RegistryKey } from './webForAppNameMap';

const strips = () => import('./recommended/strips');

/**
 * The renderers. They are looked up when a module renders, so they can be added at any time. Those that the top of the
 * home page does not need are loaded `later`.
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
  AmazonTilesModule: later(() => import('./personal/AmazonTilesModule')),
  BuyItAgainModule: later(() => import('./members/BuyItAgainModule')),
  DealsPickedModule: later(() => import('./personal/DealsPickedModule')),
  FavoriteBrandModule: later(() => import('./recommended/FavoriteBrandModule')),
  FlagshipStoreModule: later(() => import('./brands/FlagshipStoreModule')),
  GrabCouponModule: later(() => import('./coupons/GrabCouponModule')),
  inspiredByYourBrowsingModule: later(() => strips().then((all) => ({ default: all.InspiredByYourBrowsingModule }))),
  MagicModule: later(() => import('./home/MagicModule')),
  MemberPriceModule: later(() => import('./members/MemberPriceModule')),
  MPhaggleModule: later(() => import('./recommended/MPhaggleModule')),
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
  top10BrowseModule: later(() => strips().then((all) => ({ default: all.Top10BrowseModule }))),
  top10PurchaseModule: later(() => strips().then((all) => ({ default: all.Top10PurchaseModule }))),
  VerticalProductHeader: later(() => import('./endless/VerticalProductHeader')),
  VerticalProductModule: later(() => import('./endless/VerticalProductModule')),
};
export default CustomModuleRegistry;
