import { useRoute, type RouteProp } from '@react-navigation/native';
import { setSelectionLog } from '@/analytics/client/FAClient';
import { logError } from '@/analytics/events/logError';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Notice } from '@/components/kit/Notice';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { SorterFilterGoodsList } from '@/components/listing/SorterFilterGoodsList';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { TestIds } from '@/utils/testIds';
import { ImageSearchPage } from './ImageSearchPage';
import { searchByImage } from './searchByImage';

async function searchPhoto(photo: string) {
  try {
    return await searchByImage(photo);
  } catch (error) {
    const failure = (error ?? { message: '' }) as ApiError;
    logError(error);
    // If there was no answer, the same photo may still find something.
    if (!(error instanceof Error || isRefusal(failure))) throw error;
    Toast.show(I18n.t('scan.Imageinvalid'), { duration: 1000, position: Toast.positions.CENTER });
    return [];
  }
}

/** The results of an image search. */
export default function ImageResult() {
  const { imgBase64 = '', searchType } = useRoute<RouteProp<RouteParams, 'ImageResult'>>().params;
  const navigation = useAppNavigation();
  const split = usePlpPdpSplit();
  const {
    answer: products,
    state,
    refresh,
  } = useAnswer({
    key: imgBase64 ? 'photo' : undefined,
    isPublic: true,
    request: () => searchPhoto(imgBase64),
  });

  const tryAgain = () => {
    UxcamEvents.ScanTryAgainEvent();
    setSelectionLog('scan_try_again');
    navigation.popTo('Scan');
  };
  const renderBody = () => {
    if (products?.length)
      return (
        <SorterFilterGoodsList
          goodsList={products}
          noFilter
          hasMore={false}
          cameFrom="imageSearch"
          searchType={searchType}
          base64={imgBase64}
        />
      );
    if (state === 'loading') return <ProductGridSkeleton paddingTop={10} columnCount={split.numColumns} />;
    if (state === 'failed') return <NetErrorButton isPage onPress={refresh} />;
    return (
      <Notice
        image={Images.not_found}
        title={I18n.t('scan.noResult')}
        text={I18n.t('scan.tryOtherImages')}
        label={I18n.t('scan.tryAgain')}
        onPress={tryAgain}
        ids={{ button: TestIds.btnSearchImageresultTouchableOpacity1 }}
      />
    );
  };
  return (
    <ImageSearchPage photo={imgBase64} split={split}>
      {renderBody()}
    </ImageSearchPage>
  );
}
