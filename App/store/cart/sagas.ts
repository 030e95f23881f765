export { batchAddProductRequest } from './addQueue';
export * from './loading';
export * from './refresh';
export * from './usages';
