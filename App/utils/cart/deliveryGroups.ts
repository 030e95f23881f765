import type { CartEntry, CartWsDTO, Supplier } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { toTimestamp } from '@/utils/dates/clock';

/** Cart lines that are delivered together. */
export interface DeliveryGroup {
  /** "larchmart" for the shop's own products, "daziZiror" for donations to the food bank, else the supplier's name. */
  name: string;
  supplierRemark: string;
  code: string;
  supplierIcon?: Supplier['supplierIcon'];
  isSDD?: boolean;
  isVP?: boolean;
  isFA: boolean;
  entries: CartEntry[];
}

/** The order in which groups are shown. */
const [OWN, SUPPLIED, VOUCHERS, GIVEN] = [0, 1, 2, 3] as const;

/** The groups of a line. A line that is partly donated is in two of them. */
function placesOf({ donationQuantity = 0, purchasedQuantity = 0, isSDD, supplier, product }: CartEntry) {
  const ownGroup = { kind: OWN, name: 'larchmart' };
  const giftGroup = { kind: GIVEN, name: 'daziZiror' };
  const supplierGroup = { kind: product?.zuduIsVirtualProduct ? VOUCHERS : SUPPLIED, name: supplier?.name ?? '' };
  if (donationQuantity > 0) {
    const bought = isSDD ? supplierGroup : ownGroup;
    return purchasedQuantity > 0 ? [bought, giftGroup] : [giftGroup];
  }
  return [isSDD || product?.zuduIsVirtualProduct ? supplierGroup : ownGroup];
}

export function getDeliveriesGroup(cart?: { entries?: readonly CartEntry[] }): DeliveryGroup[] {
  const groups = new Map<string, DeliveryGroup & { kind: number }>();
  for (const line of cart?.entries ?? [])
    for (const { kind, name } of placesOf(line)) {
      const { supplier, isSDD, product } = line;
      const group = groups.get(kind + name) ?? {
        kind,
        name,
        supplierRemark: supplier?.remarks ?? '',
        code: supplier?.code ?? '',
        supplierIcon: supplier?.supplierIcon,
        isSDD,
        isVP: product?.zuduIsVirtualProduct,
        isFA: kind === GIVEN,
        entries: [],
      };
      group.entries.push(line);
      groups.set(kind + name, group);
    }
  return [...groups.values()].toSorted((a, b) => a.kind - b.kind).map(({ kind, ...group }) => group);
}

/** The lines that the shop itself delivers, except for `excluded`. */
export const getRozoravoDeliveryProduct = (entries: readonly CartEntry[], excluded: readonly CartEntry[] = []) =>
  entries.filter(({ isSDD, entryNumber }) => !isSDD && !excluded.some((one) => one.entryNumber === entryNumber));

const suppliedBy = (cart: CartWsDTO | undefined, isWanted: (code: string) => boolean) =>
  Boolean(
    cart?.consignmentDeliveries?.some(
      ({ rozoravoDelivery, supplier }) => !rozoravoDelivery && supplier?.code && isWanted(supplier.code),
    ),
  );

/** Whether the sister chain delivers part of the cart. */
export function ifHalvardDeliveryExist(cart?: CartWsDTO) {
  const codes = AppStore.getState().base.flagshipStoreConfig?.halvardStoreCode ?? '';
  return suppliedBy(cart, (code) => codes.includes(code));
}

export const matchSupplierCode = (cart: CartWsDTO | undefined, supplierCode: string) =>
  suppliedBy(cart, (code) => code === supplierCode);

/** The earliest day on which one of a supplier's products can be delivered. */
export const findFlagshipStoreFastDeliveryTime = (cart: CartWsDTO | undefined, supplierCode: string) =>
  cart?.entries
    ?.filter(({ supplier }) => supplier?.code === supplierCode)
    .flatMap(({ product }) => product?.fastestDeliveryDate ?? [])
    .filter((day) => !Number.isNaN(toTimestamp(day)))
    .toSorted()[0];
