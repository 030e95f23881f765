import type { FlashSaleDetail } from '@/services/promotions/records';
import { checkTimeisBetween } from '@/utils/dates/DateUtils';

export const hasSalePeriod = ({ startDate, endDate }: FlashSaleDetail = {}) => Boolean(startDate && endDate);
export const isSaleRunning = (sale?: FlashSaleDetail) =>
  sale !== undefined && hasSalePeriod(sale) && checkTimeisBetween(sale.startDate, sale.endDate);
export const hasSaleQuota = ({ totalQuota = 0, remainingQuota = 0 }: FlashSaleDetail = {}) =>
  totalQuota > 0 && remainingQuota > 0;
