export { AddToModalForm } from './AddToModalForm';
export { Heart } from './Heart';
export { default as StockAlarm } from './StockAlarm';
