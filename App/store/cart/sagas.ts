export { batchAddProductRequest } from './addQueue';
export * from './codes';
export * from './destinations';
export * from './editing';
export * from './extras';
export * from './loading';
export * from './refresh';
export { batchRemove, saveCart } from './saving';
export * from './usages';
