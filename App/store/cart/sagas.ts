export { batchAddProductRequest } from './addQueue';
export * from './editing';
export * from './loading';
export * from './refresh';
export { batchRemove, saveCart } from './saving';
export * from './usages';
