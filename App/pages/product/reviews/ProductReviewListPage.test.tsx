import { NavigationContainer } from '@react-navigation/native';
import { act, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { ReviewPage } from '@/services/product/pageRecords';
import { TestIds } from '@/utils/testIds';
import { App, store } from '../../../../tests/app';
import { BareStack } from '../../../../tests/BareStack';
import ProductReviewListPage from './ProductReviewListPage';

const answers: ((page: ReviewPage) => void)[] = [];
vi.spyOn(store, 'dispatch').mockImplementation((action) => {
  if ('onSuccess' in action) answers.push(action.onSuccess as (page: ReviewPage) => void);
  return action;
});
const awaited = () => screen.queryAllByTestId(TestIds.viewSkeletonFirstRow).length;

it('keeps the places of the reviews that are to come, and says when there are none', () => {
  const params = { itemCode: '1', reviewsData: [{ id: 'a' }, { id: 'b' }], totalNumOfReview: 7 };
  render(
    <App>
      <NavigationContainer>
        <BareStack.Navigator>
          <BareStack.Screen name="ProductReview" component={ProductReviewListPage} initialParams={params} />
        </BareStack.Navigator>
      </NavigationContainer>
    </App>,
  );
  expect(awaited()).toBe(5);
  act(() => answers[0]?.({ reviews: [], pagination: { totalCount: 0 } }));
  expect(awaited()).toBe(0);
  expect(screen.getByTestId(TestIds.txtNoReview)).toBeVisible();
});
