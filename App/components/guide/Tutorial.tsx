import { useNavigation } from '@react-navigation/native';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { IndexSwiper } from './IndexSwiper';

/** The welcome guide, for shoppers who want to see it again. */
export function Tutorial() {
  const navigation = useNavigation();
  const finish = () => {
    UxcamEvents.onBoardingCompleteEvent('all');
    navigation.goBack();
  };
  return <IndexSwiper init={false} needDetection={false} onStarShopping={finish} />;
}
