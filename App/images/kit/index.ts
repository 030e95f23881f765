import numberMinus from './numberMinus.svg';
import numberMinusDonate from './numberMinusDonate.svg';
import numberMinusExpress from './numberMinusExpress.svg';
import numberPlus from './numberPlus.svg';
import numberPlusDonate from './numberPlusDonate.svg';
import numberPlusExpress from './numberPlusExpress.svg';
import searchWithNoBg from './searchWithNoBg.svg';
import shareBlack from './shareBlack.svg';
import shortshipWarning from './shortshipWarning.svg';
import sync from './sync.svg';
import unavailableProduct from './unavailableProduct.svg';

export const kitImages = {
  numberMinus,
  numberMinusDonate,
  numberMinusExpress,
  numberPlus,
  numberPlusDonate,
  numberPlusExpress,
  searchWithNoBg,
  shareBlack,
  shortshipWarning,
  sync,
  // One a language; the picture needs no words.
  unavailableProductImageEN: unavailableProduct,
  unavailableProductImageZT: unavailableProduct,
};
