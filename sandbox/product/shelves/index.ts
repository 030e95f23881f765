import type { Shelf } from '../catalogue';
import fruitVegetables from './fruit-vegetables.json';
import meatSeafood from './meat-seafood.json';
import dairyEggs from './dairy-eggs.json';
import riceNoodlesCooking from './rice-noodles-cooking.json';
import frozenDimSum from './frozen-dim-sum.json';
import snacksSweets from './snacks-sweets.json';
import drinks from './drinks.json';
import alcohol from './alcohol.json';
import bakeryBreakfast from './bakery-breakfast.json';
import household from './household.json';
import healthBeauty from './health-beauty.json';
import baby from './baby.json';
import pets from './pets.json';
import gifts from './gifts.json';

/** What stands where, by the code of the lowest category. */
export const shelves: Record<string, Shelf> = {
  ...fruitVegetables,
  ...meatSeafood,
  ...dairyEggs,
  ...riceNoodlesCooking,
  ...frozenDimSum,
  ...snacksSweets,
  ...drinks,
  ...alcohol,
  ...bakeryBreakfast,
  ...household,
  ...healthBeauty,
  ...baby,
  ...pets,
  ...gifts,
};
