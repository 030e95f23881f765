import { NavigationContainer, useRoute } from '@react-navigation/native';
import { render, screen } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import type { ComponentProps, PropsWithChildren } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { describe, expect, it, vi } from 'vitest';
import '@/store';
import { TestIds } from '@/utils/testIds';
import { BareStack } from '../../../tests/BareStack';
import { getHeaderWrapperHeight, PrimaryHeader } from './PrimaryHeader';

type Props = ComponentProps<typeof PrimaryHeader>;

const Window = ({ children }: PropsWithChildren) => (
  <SafeAreaInsetsContext value={{ top: 47, right: 0, bottom: 0, left: 0 }}>{children}</SafeAreaInsetsContext>
);

/** Opens these pages on top of each other; each has the header. */
function open(pages: string[], props: Props & { tellsRoute?: boolean }) {
  const { tellsRoute = true, ...rest } = props;
  const Page = () => {
    const route = useRoute();
    return <PrimaryHeader title={route.name} {...rest} route={tellsRoute ? route : undefined} />;
  };
  render(
    <NavigationContainer initialState={{ routes: pages.map((name) => ({ name })) }}>
      <BareStack.Navigator>
        <BareStack.Screen name="Home" component={Page} />
        <BareStack.Screen name="Shop" component={Page} />
      </BareStack.Navigator>
    </NavigationContainer>,
    { wrapper: Window },
  );
}
const back = () => screen.queryAllByRole('button', { name: 'Go back' }).at(-1);
const title = () => screen.getAllByRole('heading').at(-1)?.textContent;

describe('the back button', () => {
  it.each<[string, string[], Parameters<typeof open>[1], boolean]>([
    ['on a later page', ['Home', 'Shop'], {}, true],
    ['not on the first page', ['Home'], {}, false],
    ['on the first page, when the header does not know the route', ['Home'], { tellsRoute: false }, true],
    ['on the first page of a flow that can be left', ['Home'], { comeFrom: 'CitiPoints' }, true],
    ['not where the page hides it', ['Home', 'Shop'], { hiddenBackIcon: true }, false],
  ])('is shown %s', (_, pages, props, isOffered) => {
    open(pages, props);
    expect(back() !== undefined).toBe(isOffered);
  });

  it('goes to the previous page', async () => {
    open(['Home', 'Shop'], {});
    expect(title()).toBe('Shop');
    await userEvent.click(back()!);
    expect(title()).toBe('Home');
  });

  it('calls clickGoBack if it is set, but closeQrPage instead in the waiting room', async () => {
    const [clickGoBack, closeQrPage] = [vi.fn(), vi.fn()];
    open(['Home', 'Shop'], { clickGoBack, closeQrPage });
    await userEvent.click(back()!);
    expect([clickGoBack, closeQrPage].map((one) => one.mock.calls.length)).toEqual([1, 0]);
    open(['Home', 'Shop'], { clickGoBack, closeQrPage, comeFrom: 'QueueItWebView' });
    await userEvent.click(back()!);
    expect([clickGoBack, closeQrPage].map((one) => one.mock.calls.length)).toEqual([1, 1]);
  });

  it('is not shown before navigation is ready', () => {
    render(<PrimaryHeader title="No network" />, { wrapper: Window });
    expect(back()).toBeUndefined();
    expect(screen.getByTestId(TestIds.viewAppBar)).toHaveTextContent('No network');
  });
});

it('makes the header wrapper at least as high as the header', () => {
  expect([getHeaderWrapperHeight(80, 24), getHeaderWrapperHeight(40, 24), getHeaderWrapperHeight(40)]).toEqual([
    80, 68, 44,
  ]);
});
