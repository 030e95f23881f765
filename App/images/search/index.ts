import emptyList from '../kit/emptyList.svg';
import star from '../kit/star.svg';
import crown_bronze from './crown_bronze.svg';
import crown_golden from './crown_golden.svg';
import crown_silver from './crown_silver.svg';
import trend_down from './trend_down.svg';
import trend_same from './trend_same.svg';
import trend_up from './trend_up.svg';

export const searchImages = {
  crown_bronze,
  crown_golden,
  crown_silver,
  searchNoResult: emptyList,
  star_icon: star,
  trend_down,
  trend_same,
  trend_up,
};
