import appRatingColour1 from './appRatingColour1.svg';
import appRatingColour2 from './appRatingColour2.svg';
import appRatingColour3 from './appRatingColour3.svg';
import appRatingColour4 from './appRatingColour4.svg';
import appRatingColour5 from './appRatingColour5.svg';

export const checkoutImages = {
  appRatingColour1,
  appRatingColour2,
  appRatingColour3,
  appRatingColour4,
  appRatingColour5,
};
