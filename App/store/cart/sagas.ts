export { addProduct } from './adding/addAlone';
export { batchAddProductRequest } from './adding/addQueue';
export * from './changing/editing';
export { batchRemove, saveCart } from './changing/saving';
export * from './loading/loading';
export * from './loading/refresh';
export * from './loading/usages';
export * from './sharing';
export * from './tutorials';
