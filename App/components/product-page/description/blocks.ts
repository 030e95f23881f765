import { I18n } from '@/i18n';
import type { GoodsDetail } from '@/services/product/records';

/** The attributes of a product, in the order in which they are shown. */
const ROWS = [
  'zuduInformativeText3',
  'zuduInformativeText2',
  'zuduInformativeText1',
  'zuduUses',
  'zuduIngredients',
  'zuduShippingInfo',
  'zuduPackSize',
  'zuduSkinType',
  'zuduSPF',
  'zuduAllergenFree',
  'zuduNatural',
  'zuduOilFree',
  'zuduParabenFree',
  'zuduTestedOnAnimals',
  'zuduRecyclingInfo',
  'zuduPharmacy',
  'zuduWidth',
  'zuduHeight',
  'zuduDepth',
  'zuduTipsAdviceHtml',
  'zuduWineType',
  'zuduRatingRP',
  'zuduRatingWS',
  'zuduRatingJH',
  'zuduRatingBC',
  'zuduRatingJS',
  'zuduRatingBH',
  'zuduBottleSize',
  'zuduRegion',
  'zuduGrape',
  'zuduSakeStyle',
  'zuduRicePolishingRatio',
  'zuduRice',
  'zuduBody',
  'zuduSweetness',
  'zuduFoodMatch',
  'zuduStorageCondition',
  'zuduStorage',
  'zuduWarnings',
];
const ORIGIN = 'zuduInformativeText3';
const TIPS = 'zuduTipsAdviceHtml';
const RATING = 'zuduRating';
/** The critics' initials. */
const CRITIC = /RP|WS|JH|BC|JS|BH/;

export interface DescriptionBlock {
  key: string;
  label: string;
  /** May hold HTML. */
  value: string;
  /** Shows the label and the value side by side. */
  isRow?: boolean;
}

type Features = NonNullable<NonNullable<GoodsDetail['classifications']>[number]['features']>;
const valueIn = (features: Features, key: string) =>
  features.find(({ name }) => name === key)?.featureValues?.[0]?.value ?? '';

interface Extra {
  name: string;
  value?: string;
}
/** The sister chain's own attributes, sent as a JSON array in the value of the first feature. */
function readExtras(text = ''): readonly Extra[] {
  try {
    const extras: unknown = JSON.parse(text);
    return Array.isArray(extras) ? extras.filter((extra?: Partial<Extra>) => extra?.name) : [];
  } catch {
    return [];
  }
}

const isOfSisterChain = ({ supplierCode }: GoodsDetail, codes = '') =>
  Boolean(supplierCode) &&
  codes
    .split(',')
    .map((code) => code.trim())
    .includes(supplierCode ?? '');

function readLabel(product: GoodsDetail, sisterChain?: string) {
  const { classifications = [], zuduIsAdultOnly } = product;
  const featuresOf = (index: number) => classifications[index]?.features ?? [];
  const isSister = isOfSisterChain(product, sisterChain);
  const features = featuresOf(isSister ? 1 : 0);
  const extras = isSister ? readExtras(featuresOf(0)[0]?.featureValues?.[0]?.value) : [];
  // The platform spreads the attributes of liquor over several classifications.
  const all = classifications.flatMap((classification) => classification.features ?? []);
  const valueOf = (key: string) =>
    zuduIsAdultOnly
      ? valueIn(all, key)
      : valueIn(features, key) || (extras.find(({ name }) => name === key)?.value ?? '');
  return { isSister, features, extras, valueOf };
}

const labelOf = (key: string) => {
  if (key === TIPS) return '';
  return I18n.textOf(key === ORIGIN ? 'goodsDetail.countryOfOrigin' : `goodsDetail.${key}`);
};

/** Combines the critics' ratings into one block, at the position of the first. */
function withRatingsTogether(blocks: readonly DescriptionBlock[]) {
  const ratings = blocks.filter(({ key, value }) => key.startsWith(RATING) && CRITIC.test(value));
  const [first] = ratings;
  const combinedBlock = first && {
    ...first,
    label: I18n.t('goodsDetail.zuduRating'),
    value: ratings.map(({ value }) => value).join(' '),
  };
  return blocks.flatMap((block) => {
    if (!ratings.includes(block)) return block;
    return block === first && combinedBlock ? combinedBlock : [];
  });
}

/** A product's description in blocks. In a flash sale, the tips are the first attribute. */
export function descriptionBlocksOf(
  product: GoodsDetail,
  isFlashSale: boolean,
  sisterChain?: string,
): DescriptionBlock[] {
  const { isSister, features, extras, valueOf } = readLabel(product, sisterChain);
  const rows = isFlashSale ? [TIPS, ...ROWS.filter((key) => key !== TIPS)] : ROWS;
  const isOwn = (key: string) => key !== ORIGIN && features.some(({ name }) => name === key);
  const withLabels = (keys: readonly string[]) => keys.map((key) => ({ key, label: labelOf(key) }));
  const ordered = isSister
    ? [
        ...withLabels(rows.filter((key) => !isOwn(key))),
        ...extras.map(({ name }) => ({ key: name, label: name })),
        ...withLabels(rows.filter(isOwn)),
      ]
    : withLabels(rows);
  const attributes = ordered
    .map(({ key, label }) => ({ key, label, value: valueOf(key), isRow: isFlashSale && key !== TIPS }))
    .filter(({ value }) => value);
  const label = isFlashSale ? '' : I18n.t('goodsDetail.productDetails');
  const limit = product.maxOrderQuantity
    ? [
        {
          key: 'maxOrderQuantity',
          label: I18n.t('goodsDetail.buyLimitLabel'),
          value: I18n.t('goodsDetail.unitPerOrderLabel', { n: product.maxOrderQuantity }),
          isRow: isFlashSale,
        },
      ]
    : [];
  const description = product.description ? [{ key: 'description', label, value: product.description }] : [];
  return [...description, ...limit, ...withRatingsTogether(attributes)];
}
