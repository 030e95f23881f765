import type { FlashSaleDetail } from '@/services/promotions/records';
import { checkTimeisBetween } from '@/utils/dates/DateUtils';

export const hasPeriod = ({ startDate, endDate }: FlashSaleDetail = {}) => Boolean(startDate && endDate);
export const isRunning = (sale?: FlashSaleDetail) =>
  sale !== undefined && hasPeriod(sale) && checkTimeisBetween(sale.startDate, sale.endDate);
export const hasQuota = ({ totalQuota = 0, remainingQuota = 0 }: FlashSaleDetail = {}) =>
  totalQuota > 0 && remainingQuota > 0;
