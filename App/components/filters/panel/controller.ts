import type { ItemFilterResult } from '@/utils/filters/itemFilterResult';
import type { ConditionOfItemFilter } from '@/utils/listing/ItemFilterModels';

const noop = () => {};

/** The price range chosen last, kept for as long as the panel is opened for the same list. */
export const PriceFilterStore = {
  condition: '',
  price: undefined as readonly [min: number, max: number] | undefined,
  set(condition: string) {
    if (condition !== this.condition) this.clearPrice();
    this.condition = condition;
  },
  canUsePrice() {
    return this.price !== undefined;
  },
  clearPrice() {
    this.price = undefined;
  },
};

/** Opens a panel and resolves with the choice made in it. */
export class Visible {
  private visible = false;
  private watch: (condition: ConditionOfItemFilter) => void = noop;
  private resolve: (result: ItemFilterResult) => void = noop;
  private reject: () => void = noop;

  setWatch(watch: typeof this.watch) {
    this.watch = watch;
  }
  isVisible = () => this.visible;

  /** Rejects, without a reason, when the panel is closed without a choice. */
  show(condition: ConditionOfItemFilter) {
    PriceFilterStore.set(JSON.stringify(condition));
    if (!this.visible) {
      this.visible = true;
      this.watch(condition);
    }
    return new Promise<ItemFilterResult>((resolve, reject) => {
      this.resolve = resolve;
      this.reject = () => reject();
    });
  }
  hide(result?: ItemFilterResult) {
    if (!this.visible) return;
    this.visible = false;
    if (result) this.resolve(result);
    else this.reject();
    this.free();
  }
  private free() {
    this.resolve = noop;
    this.reject = noop;
  }
}

let current: Visible | undefined;

const inFront = {
  show: (condition: ConditionOfItemFilter): Promise<ItemFilterResult> => current?.show(condition) ?? Promise.reject(),
};
/** The panel of the focused screen. If there is none, `show` rejects. */
export const useItemFilterController = () => inFront;

export function setFocusedPanel(controller: Visible) {
  current = controller;
  return () => {
    if (current === controller) current = undefined;
  };
}
