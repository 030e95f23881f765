import { render, screen } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { setPopupOpener, type HidePopup } from '@/components/popup/Popup';
import { store } from '@/store';
import { PayLoading } from './PayLoading';
import { showNoOctopusModal, showProductErrorModal } from './PaymentErrorModals';

it('shows one payment error at a time', () => {
  const shown: { eventLabel?: string; onOk?: (hidden: HidePopup) => void }[] = [];
  setPopupOpener((_, options) => {
    shown.push(options);
    return { show: () => {}, hidden: () => {}, isOpen: () => true };
  });
  const onClose = vi.fn();
  showProductErrorModal(onClose, true);
  showNoOctopusModal(onClose);
  expect([shown.length, shown[0]?.eventLabel]).toEqual([1, 'additional']);
  const hidden = vi.fn();
  shown[0]?.onOk?.(hidden);
  expect([onClose.mock.calls.length, hidden.mock.calls.length]).toEqual([1, 1]);
  showNoOctopusModal(onClose);
  expect(shown).toHaveLength(2);
});

it('shows which payment app it waits for, without a back button', () => {
  render(
    <SafeAreaInsetsContext value={{ top: 47, right: 0, bottom: 0, left: 0 }}>
      <Provider store={store}>
        <PayLoading paymentName="Alipay HK" />
      </Provider>
    </SafeAreaInsetsContext>,
  );
  expect(screen.getByText('Waiting for Alipay HK')).toBeDefined();
  expect(screen.queryByRole('button')).toBeNull();
});
