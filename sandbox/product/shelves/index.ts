import type { Shelf } from '../catalogue';
import alcohol from './alcohol.json';
import baby from './baby.json';
import bakeryBreakfast from './bakery-breakfast.json';
import dairyEggs from './dairy-eggs.json';
import drinks from './drinks.json';
import frozenDimSum from './frozen-dim-sum.json';
import fruitVegetables from './fruit-vegetables.json';
import gifts from './gifts.json';
import healthBeauty from './health-beauty.json';
import household from './household.json';
import meatSeafood from './meat-seafood.json';
import pets from './pets.json';
import riceNoodlesCooking from './rice-noodles-cooking.json';
import snacksSweets from './snacks-sweets.json';

/** The products of each lowest-level category, by its code. */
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
