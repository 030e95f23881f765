// A browser reads barcodes with WebAssembly, which the package would fetch from a public server.
const { BarcodeDetector, prepareZXingModule } = require('barcode-detector/ponyfill');
const { uri } = require('zxing-wasm/reader/zxing_reader.wasm');

prepareZXingModule({ overrides: { locateFile: () => uri } });

exports.BarcodeDetector = BarcodeDetector;
