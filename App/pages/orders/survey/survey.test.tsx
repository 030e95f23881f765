/*
 * Runs both ways of reviewing a delivery against the sandbox shop, with a fresh member session
 * before each test. The first test drives the rendered review form through a refusal and an
 * acceptance; the second calls sendSurvey directly. Both then compare the store's order state with
 * the requests that the sandbox has recorded.
 */
import { NavigationContext } from '@react-navigation/native';
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ContextType } from 'react';
import { Provider } from 'react-redux';
import { beforeEach, expect, it, vi } from 'vitest';
import { FormApi } from '@/services/forms/FormApi';
import { openSandbox } from '../../../../tests/sandbox';
import { goShopping } from '../../../../tests/shopper';
import { sendSurvey, SURVEY_FORM } from './sendSurvey';
import { SimpleDeliveryReview } from './SimpleDeliveryReview';

const shop = openSandbox();
let session: Awaited<ReturnType<typeof goShopping>>;
beforeEach(async () => {
  session = await goShopping(shop, { isMember: true });
});
const given = () => session.store.getState().order;
/**
 * Filters by a part of the URL, in the order in which the sandbox lists the requests.
 */
const sent = (path: string) => shop.requests.filter(({ url }) => url.includes(path));

it('keeps a review that the shop refuses, and goes back after one that it accepts', async () => {
  const leave = vi.fn();
  const page = (displayCode: string) => (
    <Provider store={session.store}>
      <NavigationContext
        value={{ isFocused: () => true, dispatch: leave } as unknown as ContextType<typeof NavigationContext>}
      >
        <SimpleDeliveryReview order={{ displayCode }} />
      </NavigationContext>
    </Provider>
  );
  // The shop refuses this order code, which leads to one message while the comment stays and the
  // page is not left.
  const { rerender } = render(page('of nobody'));
  const field = () => screen.getByRole('textbox');
  const send = () => fireEvent.click(screen.getByRole('button', { name: 'Send' }));
  fireEvent.change(field(), { target: { value: 'Quick' } });
  send();
  await waitFor(() => expect(session.said).toHaveLength(1));
  expect(field()).toHaveValue('Quick');
  expect(leave).not.toHaveBeenCalled();

  // Rerendering keeps the mounted component and its state, so 'Quick' is still in the field and
  // goes out with the new order.
  rerender(page('90009417'));
  send();
  // A second click during the first request; the single flight has to swallow it.
  send();
  await waitFor(() => expect(leave).toHaveBeenCalledOnce());
  expect(given().deliveryServiceReview).toEqual({ orderCode: '90009417', rating: 5, comment: 'Quick' });
  // One request for the refused order and one for the accepted one. A third would mean that the
  // double click got through.
  expect(sent('deliveryServiceReview')).toHaveLength(2);
});

it('sends a survey with the selected tags, and stores it once', async () => {
  const form = await FormApi.getForm(SURVEY_FORM);
  // The blank piece and the outer spaces check the trimming: QUICK,TIMES is expected below.
  const answers = { deliveryCommentTag: ' QUICK, ,TIMES ', feedback: 'Friendly' };
  const filled = {
    ...form,
    steps: form.steps?.map((step) => ({
      ...step,
      fields: step.fields?.map((field) => ({
        ...field,
        isEdited: true,
        inputValue: answers[field.name as keyof typeof answers],
      })),
    })),
  };
  const survey = { order: { displayCode: '90009417' }, form: filled, rating: 4 };
  // Makes the validation step fail, so the call has to give false and store nothing.
  shop.failure = 'code=E1&path=/validate';
  expect([await sendSurvey(survey), given().orderInstantSurveyDetail]).toEqual([false, []]);
  shop.failure = '';
  // Both calls succeed, but only the first is stored, so the rating expected below is 4 and not 1.
  expect([await sendSurvey(survey), await sendSurvey({ ...survey, rating: 1 })]).toEqual([true, true]);
  const expected = { orderCode: '90009417', rating: 4, deliveryCommentTag: 'QUICK,TIMES', feedback: 'Friendly' };
  expect(given().orderInstantSurveyDetail).toEqual([expected]);
  // The failed attempt never got as far as submitting, so the first such request belongs to the
  // survey with rating 4.
  expect(await sent('/submit')[0]?.json()).toMatchObject(expected);
});
