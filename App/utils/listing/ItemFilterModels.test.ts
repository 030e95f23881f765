import { expect, it } from 'vitest';
import { AdvanceColour, Category, ConditionOfItemFilter, ItemCondition } from './ItemFilterModels';

it.each([
  [new Category({ id: 3, name: 'Tea', imgUrl: '/tea.png' }), { id: 3, name: 'Tea', imgUrl: '/tea.png' }],
  [new AdvanceColour({ id: 1, colorString: '#fff' }), { id: 1, colorString: '#fff', name: '' }],
  [new ItemCondition(5, 'x'), { categoryId: 5, fromOrder: true }],
  [new ItemCondition(5), { categoryId: 5, fromOrder: false }],
  [new ConditionOfItemFilter({ value: '04', list: [1] }), { value: '04', type: '', categoryCode: '', list: [1] }],
])('%o keeps the given fields', (made, fields) => expect(made).toMatchObject(fields));
