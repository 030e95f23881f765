/** Whether a size or colour of a product can be chosen. */
const StockStatus = { OutOfStock: 0, InStock: 1, LowInStock: 2 } as const;
export default StockStatus;
