/** Opens soon. */
export { default } from '@/components/shell/NeutralPage';
