import type { FlashSaleDetail as FlashSale } from '@/services/promotions/records';
import { checkTimeisBetween } from '@/utils/dates/DateUtils';

export const hasPeriod = ({ startDate, endDate }: FlashSale = {}) => Boolean(startDate && endDate);
export const isRunning = (sale?: FlashSale) =>
  sale !== undefined && hasPeriod(sale) && checkTimeisBetween(sale.startDate, sale.endDate);
export const hasQuota = ({ totalQuota = 0, remainingQuota = 0 }: FlashSale = {}) =>
  totalQuota > 0 && remainingQuota > 0;
