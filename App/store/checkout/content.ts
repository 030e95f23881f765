export { contentWorkers as workers } from './loading';
