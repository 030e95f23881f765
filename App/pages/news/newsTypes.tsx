import type { ReactNode } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';
import { palette, featureColors } from '@/components/theme';
import type { NewsMessage } from '@/services/news/records';

const createIcon = (color: string, symbol: ReactNode) =>
  function NewsIcon() {
    return (
      <Svg
        width={60}
        height={60}
        viewBox="0 0 40 40"
        fill="none"
        stroke="white"
        strokeWidth={1.75}
        strokeLinecap="round"
        strokeLinejoin="round"
      >
        <Circle cx={20} cy={20} r={16.667} fill={color} stroke="none" />
        {symbol}
      </Svg>
    );
  };

export const NewsPromotionIcon = createIcon(
  palette.accent,
  <Path d="M13 18v4l3 .5 9 3.5V14l-9 3.5-3 .5ZM16.5 22.7l1 4.3h2.2l-.9-3.4M28 18.2a2.6 2.6 0 0 1 0 3.6" />,
);
export const NewsOrderIcon = createIcon(
  palette.active,
  <Path d="M13.5 14.5h13v12h-13zM13.5 18h13M17 12.5v3M23 12.5v3M17.3 22.4l1.9 1.9 3.6-3.6" />,
);
export const NewsAccountIcon = createIcon(
  featureColors.messages.accounts,
  <Path d="M13 14.5h14v9.5h-7l-4 3v-3h-3zM17 19.2h.01M20 19.2h.01M23 19.2h.01" />,
);

/** Filter text, tag, colour and icon of each message type. */
export const newsTypes = {
  PROMOTION: { filter: 'news.promotionFilter', tag: 'promotionTag', color: palette.accent, Icon: NewsPromotionIcon },
  ORDER: { filter: 'news.orderFilter', tag: 'orderTag', color: palette.active, Icon: NewsOrderIcon },
  ACCOUNTS: {
    filter: 'news.noticeFilter',
    tag: 'noticeTag',
    color: featureColors.messages.accounts,
    Icon: NewsAccountIcon,
  },
} as const;
export type NewsType = keyof typeof newsTypes;

/** Messages without a type are promotions. */
export const newsTypeOf = ({ msgType }: NewsMessage) => msgType || 'PROMOTION';

export const newsTagOf = (message: NewsMessage) => {
  const type = newsTypeOf(message);
  return type in newsTypes ? newsTypes[type as NewsType] : { tag: type, color: featureColors.messages.other };
};
