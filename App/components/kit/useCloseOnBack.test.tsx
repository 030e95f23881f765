import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { BareStack } from '../../../tests/BareStack';
import { useCloseOnBack } from './useCloseOnBack';

it('has the back key only while its screen is in front', () => {
  const close = vi.fn();
  const Covered = () => {
    useCloseOnBack(close);
    return null;
  };
  const Above = () => null;
  render(
    <NavigationContainer ref={NavigationService.navigationRef}>
      <BareStack.Navigator>
        <BareStack.Screen name="Search" component={Covered} />
        <BareStack.Screen name="ProductDetail" component={Above} />
      </BareStack.Navigator>
    </NavigationContainer>,
  );
  const press = () => fireEvent.keyDown(document.body, { key: 'Escape' });
  act(() => NavigationService.push('ProductDetail', { itemCode: '1' }));
  press();
  expect(close).not.toHaveBeenCalled();
  act(() => NavigationService.goBack());
  press();
  expect(close).toHaveBeenCalledOnce();
});
