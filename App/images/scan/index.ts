import emptyList from '../kit/emptyList.svg';
import album2 from './album2.svg';
import barcode_example from './barcode_example.svg';
import cameraPermission from './cameraPermission.svg';
import captureBtn from './captureBtn.svg';
import flash2 from './flash2.svg';
import flash_select2 from './flash_select2.svg';
import info from './info.svg';
import product_example from './product_example.svg';
import receipt_example from './receipt_example.svg';
import scan_barcode from './scan_barcode.svg';
import scan_product from './scan_product.svg';
import scan_receipt from './scan_receipt.svg';
import scanAndGoCart from './scanAndGoCart.svg';
import scanAndGoReceipt from './scanAndGoReceipt.svg';
import scanAndGoStore from './scanAndGoStore.svg';
import upload from './upload.svg';

export const scanImages = {
  album2,
  barcode_example,
  cameraPermission,
  captureBtn,
  flash2,
  flash_select2,
  info,
  product_example,
  receipt_example,
  scanAndGoCart,
  scanAndGoReceipt,
  scanAndGoStore,
  scan_barcode,
  scan_product,
  scan_receipt,
  upload,
  not_found: emptyList,
};
