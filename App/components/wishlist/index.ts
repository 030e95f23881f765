export { AddToModalForm } from './AddToModalForm';
export { Heart } from './Heart';
