/** The current shopper, with their language and store. */
export interface Session {
  brandId: number;
  buId: number;
  /** "1" home delivery, "2" click and collect */
  buyWay: string;
  customerId: string;
  deviceId: string | number;
  isLogin: boolean;
  lang: '' | 'EN' | 'ZT';
  memberId: string;
  rowId: number;
  sessionId: string;
  storeCode: string;
  storeName: string;
  districtText: string;
  regionCode: string;
  districtCode: string;
  supportedBuyWays: readonly BuyWay[];
  /** Whether the customer chose to stay logged in. */
  isSave: boolean;
}

export const createSession = (fields: Partial<Session> = {}): Session => ({
  brandId: 0,
  buId: 0,
  buyWay: '1',
  customerId: '',
  deviceId: 0,
  isLogin: false,
  lang: '',
  memberId: '',
  rowId: 0,
  sessionId: '',
  storeCode: '',
  storeName: '',
  districtText: '',
  regionCode: '',
  districtCode: '',
  supportedBuyWays: [],
  isSave: true,
  ...fields,
});

export interface BuyWay {
  code: string;
  name: string;
  support: number;
}

/** The session as it is kept in the store. */
export type StoredSession = Partial<Omit<Session, 'supportedBuyWays'>> & {
  isHD?: boolean;
  isCC?: boolean;
  isClickCollect?: boolean;
};

export const withBuyWay = <S extends { buyWay?: string | number }>(session: S) => ({
  ...session,
  isHD: Number(session.buyWay) === 1,
  isCC: Number(session.buyWay) === 2,
});
