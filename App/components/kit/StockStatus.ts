/** Availability of a product's sizes and colours. */
const StockStatus = { OutOfStock: 0, InStock: 1, LowInStock: 2 } as const;
export default StockStatus;
