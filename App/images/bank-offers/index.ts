/*
 * Supplies the pictures of the bank offers to `Images`, where they are spread in with those of the
 * other folders. Here, a key is also its file's name.
 */
import citiLogo from './citiLogo.svg';
import illustrationFailciti from './illustrationFailciti.svg';
import onetimepwfailed from './onetimepwfailed.svg';
import premiemilesCard from './premiemilesCard.svg';
import prestigeCard from './prestigeCard.svg';
import redeemSuccess from './redeemSuccess.svg';
import rewardsCard from './rewardsCard.svg';
import thankyouOrder from './thankyouOrder.svg';

export const bankOffersImages = {
  citiLogo,
  illustrationFailciti,
  onetimepwfailed,
  premiemilesCard,
  prestigeCard,
  redeemSuccess,
  rewardsCard,
  thankyouOrder,
};
