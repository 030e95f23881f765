import type { Workers } from '../watch';
import { batchAddProductRequest } from './adding/addQueue';
import { addProduct } from './adding/addSeparately';
import { workers as editing } from './changing/editing';
import { workers as saving } from './changing/saving';
import { workers as loading } from './loading/loading';
import { workers as refresh } from './loading/refresh';
import { workers as usages } from './loading/usages';
import { workers as sharing } from './sharing';
import type CartActions from './slice';
import { workers as tutorials } from './tutorials';

export const workers = {
  addProduct,
  batchAddProductRequest,
  ...editing,
  ...saving,
  ...loading,
  ...refresh,
  ...usages,
  ...sharing,
  ...tutorials,
} satisfies Workers<typeof CartActions>;
