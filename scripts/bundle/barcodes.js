// A browser reads barcodes with WebAssembly, which the package would fetch from a public server.
const { BarcodeDetector, prepareZXingModule } = require('barcode-detector/ponyfill');
const reader = require('zxing-wasm/reader/zxing_reader.wasm');

prepareZXingModule({ overrides: { locateFile: () => String(reader) } });

exports.BarcodeDetector = BarcodeDetector;
