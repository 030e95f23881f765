import type { Context, Hono } from 'hono';
import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import cartData from '../cart/data.json';
import type { Carts } from '../cart/routes';
import { now } from '../clock';
import { stores } from '../delivery/stores';
import { inLanguage, languageOf, type Language } from '../language';
import type { PurchaseHistory } from '../orders/purchaseHistory';
import bundles from './bundles.json';
import { brands, findProduct, products as catalogue, type Brand, type Product } from './catalogue';
import { lineTotal, crossedOutPrice } from './deals';
import { iconPath, logoPath, mediaRoutes, productPath } from './media';
import * as page from './page';
import { promotionRoutes } from './promotionRoutes';
import promotions from './promotions.json';
import { neighbours, recommendationRoutes } from './recommendations';
import { deliveryOptionsOf, moneyRecord, productRecord, ratingRecord, stockRecord } from './record';
import { reviewRoutes } from './reviewRoutes';
import { summaryOf } from './reviews';
import { searchRoutes } from './searchRoutes';
import { stockIn } from './stock';
import type { WrittenReviews } from './writtenReviews';

/** The catalogue and its images, search, product pages, reviews and recommendations. */
export function productRoutes(
  { app, commerce }: Hosts,
  members: Members,
  carts: Carts,
  purchaseHistory: PurchaseHistory,
  reviews: WrittenReviews,
) {
  const shop = commerce.basePath(K7_SCHEMA);
  mediaRoutes(commerce);
  recommendationRoutes(app, members, purchaseHistory);
  searchRoutes(shop);
  reviewRoutes(shop, members, reviews, purchaseHistory);
  addBrandRoutes(shop);
  promotionRoutes({ app, commerce });
  addOfferRoutes(shop, members);
  addPageRoutes(shop, carts, reviews);
}

const PRODUCT_GONE = { EN: 'This product is no longer available.', ZT: '此貨品已經下架。' };

function addPageRoutes(shop: Hono, carts: Carts, reviews: WrittenReviews) {
  /** Registers a route for one product. If it doesn't exist, the answer is the platform's error. */
  const addProductRoute = (path: string, read: (product: Product, language: Language, c: Context) => object | string) =>
    shop.get(path, (c) => {
      const product = findProduct(c.req.param('code') ?? '');
      return c.json(product ? read(product, languageOf(c), c) : { errorMessage: PRODUCT_GONE[languageOf(c)] });
    });

  addProductRoute('/products/:code', (product, language) => ({
    ...page.pageRecord(product, language),
    ...ratingRecord(summaryOf(reviews.about(product))),
  }));
  addProductRoute('/products/:code/supportedDeliveryMethods', (product) => ({
    zuduSupportedDeliveryMethods: deliveryOptionsOf(product).methods,
    deliveryMethodDays: deliveryOptionsOf(product).methods.map((code) => ({
      code,
      days: code.endsWith('Express') ? 0 : 1,
    })),
    supplierDeliveryThreshold: product.delivery === 'supplier' ? moneyRecord(cartData.supplier.freeFrom) : undefined,
  }));
  addProductRoute('/products/:code/promotions', (product, language) => ({
    zuduPromotions: page.promotionRecords(product, language),
  }));
  addProductRoute('/products/:code/multiBuy', page.multiBuy);
  addProductRoute('/products/:code/flashSale', page.flashSaleRecord);
  addProductRoute('/products/:code/crossSelling', (product) => ({
    affinitySellList: { products: neighbours(product, 1, 'affinity').map(({ code }) => ({ code })) },
  }));
  addProductRoute('/products/:code/rewards', (product, language) => ({
    success: true,
    data: neighbours(product, 2, 'rewards')
      .slice(0, 3)
      .map(({ code, name, price, about }) => ({
        id: code,
        itemCode: code,
        name: name[language],
        url: productPath(code, 0),
        retailPrice: price,
        desc: about[language],
      })),
  }));
  addProductRoute('/products/:code/virtualProductTnC', page.terms);
  addProductRoute('/products/:code/stockLevelStatus', (product, _, c) => ({
    ...stockRecord(stockIn(product, carts.placeOf(c.req.query('guid')))),
    maxOrderQuantity: product.maxOrderQuantity,
  }));
  addProductRoute('/products/:code/stockAvailability', (product, language) => ({
    stores: stores.map((store) => ({
      ...(inLanguage(store, language) as typeof store),
      stockStatus: stockRecord(stockIn(product, { storeNumber: store.zuduStoreNumber })).stockLevelStatus,
    })),
    updateTime: new Date(now()).toISOString(),
  }));
  addProductRoute('/config/productpagebreadcrumb/:code', ({ categories, name, code }, language) => ({
    breadcrumbs: [
      ...categories.map((category) => ({ name: category[language], url: `/c/${category.code}` })),
      { name: name[language], url: `/p/${code}`, linkClass: 'active' },
    ],
  }));

  // Other kinds of pages have their own routes.
  shop.get('/cms/pages', (c, next) => {
    const product = findProduct(c.req.query('code') ?? '');
    return c.req.query('pageType') === 'ProductPage' && product
      ? Promise.resolve(c.json(page.pageContent(product, languageOf(c))))
      : next();
  });
  shop.get('/users/:user/deliverySlot', (c) => c.json({ dateSlots: page.deliverySlots() }));
}

/** Offers that apply to several products. */
function addOfferRoutes(shop: Hono, members: Members) {
  /** Products with a free gift also open further offers. */
  const opensOffer = ({ hasGift }: Product) => hasGift;
  const otherOffers = (c: Context) =>
    promotions
      .filter(({ deal }) => deal === 'tiers')
      .map(({ code, text, ...promotion }) => ({
        code,
        description: promotion[languageOf(c)],
        longDescription: text[languageOf(c)],
        promotionImage: { url: iconPath('🎁') },
      }));
  /** Offered in every cart, so they have to support every delivery method. */
  const redeemableProducts = (c: Context) =>
    catalogue
      .filter(({ memberPrice, price, stock, delivery }) => memberPrice && price < 40 && stock && delivery === 'express')
      .slice(0, 6)
      .map((product) => ({
        ...productRecord(product, languageOf(c)),
        zuduPromotions: page.promotionRecords(product, languageOf(c)),
      }));
  const shareDeliveryMode = (one: Product, other: Product) =>
    deliveryOptionsOf(one).modes.some((mode) => deliveryOptionsOf(other).modes.includes(mode));
  /** Offers two reduced products of the same group together, since both are cheaper. */
  const offerPairs = (c: Context, product: Product) => {
    const isMember = typeof members.caller(c) === 'object';
    const sum = (other: Product, priceOf: (one: Product) => number) =>
      moneyRecord(priceOf(product) + priceOf(other)).value;
    return product.promotionPrice
      ? neighbours(product, 0, 'together')
          .filter(
            (other) =>
              other.promotionPrice &&
              other.categories[1] === product.categories[1] &&
              shareDeliveryMode(product, other),
          )
          .map((other) => ({
            redemptionProduct: productRecord(other, languageOf(c)),
            salesPrice: sum(other, (one) => lineTotal(one, 1, { isMember })),
            price: sum(other, crossedOutPrice),
          }))
      : [];
  };
  shop.get('/redemption', (c) => {
    const product = findProduct(c.req.query('productCode') ?? '');
    if (!product) return c.json({});
    const redeemables = redeemableProducts(c);
    return c.json({
      redemptionInfoProducts: offerPairs(c, product),
      ...(opensOffer(product) && {
        products: redeemables,
        totalProductCount: redeemables.length,
        otherRedemptions: otherOffers(c),
      }),
    });
  });
  shop.get('/redemption/:offer/products', (c) => c.json({ products: redeemableProducts(c) }));

  const isKnown = (code: string): code is keyof typeof bundles => code in bundles;
  const linesOf = (code: string) => Object.entries<number>(isKnown(code) ? bundles[code] : {});
  shop.get('/bundle/list/:code', (c) =>
    c.json({ bundleDatalist: linesOf(c.req.param('code')).map(([productCode, qty]) => ({ productCode, qty })) }),
  );
  shop.get('/validate/bundle/:code', (c) =>
    linesOf(c.req.param('code')).every(([code, quantity]) => (findProduct(code)?.stock ?? 0) >= quantity)
      ? c.json({})
      : c.json({ errors: [{ msgCode: 'E118001', message: 'A product of this bundle is out of stock.' }] }, 400),
  );

  const productCodesWhere = (c: Context, takesPart: (product: Product) => boolean) =>
    catalogue
      .filter((product) => !product.isOption && takesPart(product))
      .slice(0, Number(c.req.query('numberOfRecord')) || 50)
      .map(({ code }) => code);
  shop.get('/promotions/flashsale', (c) =>
    c.json({
      zuduFlashSales: [
        { ...page.flashSaleTimes(), products: catalogue.flatMap(({ flashSale, code }) => (flashSale ? [code] : [])) },
      ],
    }),
  );
  shop.get('/promotions/multibuy', (c) =>
    c.json({ zuduMultiBuys: [{ products: productCodesWhere(c, ({ tiers }) => tiers.length > 0) }] }),
  );
  shop.get('/promotions/:code/ldesc', (c) =>
    c.json(promotions.find(({ code }) => code === c.req.param('code'))?.text[languageOf(c)] ?? ''),
  );
  shop.get('/promotions/tag/:tag/name', (c) =>
    c.json(promotions.find(({ tag }) => tag === c.req.param('tag'))?.[languageOf(c)] ?? ''),
  );
  shop.get('/promotions/freegift', (c) =>
    c.json({ zuduFreeGifts: [{ products: productCodesWhere(c, ({ hasGift }) => hasGift) }] }),
  );
}

function addBrandRoutes(shop: Hono) {
  const brandRecord = (brand: Brand, language: Language) => ({
    code: brand.code,
    name: brand[language],
    gtmName: brand.EN,
    smallLogo: { url: logoPath(brand) },
    brandUrl: `/b/${brand.code}`,
  });
  const records = (c: Context, codes = '') =>
    codes.split(',').flatMap((code) => {
      const brand = brands.find((one) => one.code === code);
      return brand ? [brandRecord(brand, languageOf(c))] : [];
    });
  for (const path of ['/brands', '/brands/'])
    shop.get(path, (c) => c.json({ brands: records(c, c.req.query('codes')) }));
  shop.get('/brands/getBrandsFromSolr', (c) => c.json(records(c, c.req.query('brandCodes'))));
  shop.get('/brands/getBrandsFromSolrByName', (c) => {
    const name = c.req.query('name')?.toLowerCase();
    const named = brands.filter(({ EN, ZT }) => name && (EN.toLowerCase().includes(name) || ZT.includes(name)));
    return c.json(named.map((brand) => brandRecord(brand, languageOf(c))));
  });
}
