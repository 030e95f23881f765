/** One-off colours, grouped by feature. Everything else uses `palette`. */
export const featureColors = {
  /** The background of videos, and the default colour of arrows and names. */
  black: '#000000',
  /** The pill around a member price. */
  memberPrice: '#8AEADF',
  donation: '#87C36B',
  searchIcon: '#4A4A4A',
  /** Little time or stock left. */
  urgent: '#FF7A00',
  countdown: '#4767D3',
  toast: { half: 'rgba(62, 62, 62, 0.5)', pale: 'rgba(62, 62, 62, 0.8)' },

  brandRing: { disc: '#3B5BD2', close: '#3654CE' },
  buttons: { confirmOff: '#9FACDA', roundOff: '#3FA7F399' },
  cart: {
    menu: '#EDEDED',
    emptyButton: '#7795D4',
    freeDelivery: '#428200',
    freeDeliveryBar: '#69B917',
    freeGround: '#F8FFF2',
    fromWarehouse: '#AAE86C',
    /**
     * Backgrounds of an offer that the cart nearly qualifies for, and of a cart line that cannot be bought as it is.
     */
    missedOffer: '#FFF6EE',
    badLine: '#FFF8F7',
    checkout: ['#5E81E6', '#3455CF'],
    banner: ['#3455CF', '#3F5AB5'],
    /** The checkout button while the cart has a problem; a tap explains it. */
    paleCheckout: ['#7795D4', '#7795D4'],
  },
  chips: { chosen: '#E3F2FC', ring: '#D2D2D2' },
  /** Gradients of the home page's coupon module, and of coupon tickets by accent colour. */
  coupons: { module: ['#A973FF', '#8341EE'], ORANGE: ['#C54600', '#963400'], BLUE: ['#4667D2', '#2744C6'] },
  /** The next express delivery time, and the background of the notice that express delivery is closed or full. */
  express: { time: '#428200', hindrance: '#FFF1F0' },
  /** The header of a brand's store that has no image, and the tags in it. */
  flagship: { ground: '#1F1F1F', tags: { flagship: '#465D97', supplier: '#3A7480', fee: '#C73F3F', day: '#A8601A' } },
  forms: { error: '#F85A5A' },
  /** The first four resemble the images behind headers and the login, and are shown until they load. */
  header: {
    ground: '#4B6CD4',
    lightBlue: '#327ECD',
    gold: '#A0773B',
    diamond: '#575243',
    button: '#4263CA',
    quietText: '#B2BDE1',
  },
  home: {
    page: 'rgba(243,243,243,1)',
    selectedTab: 'rgba(56, 121, 255, 1)',
    selectedTabText: '#725803',
    tabIcon: '#C7E4FF',
    arrow: '#8A8A8A',
    skip: '#FF0000',
    allBrands: '#F58626',
    pill: 'rgba(62, 62, 62, 0.7)',
  },
  listing: { firstLevel: '#3A59BB', tile: '#E7E7E7', pane: '#EEEEEE', warning: '#FFFAE6', sorting: '#333333' },
  lines: { rule: '#D8D8D8' },
  memberCard: {
    basic: { frame: '#2349AE', text: '#2349AE', tint: '#F0F4FF' },
    vip: { frame: '#A38741', text: '#6E4322', tint: '#FAF7ED' },
    diamond: { frame: '#A38741', text: '#6E4322', tint: '#FAF7ED' },
  },
  /** Gradients behind the member code, by tier. */
  memberCode: { basic: ['#2744C6', '#4667D2'], vip: ['#6E4322', '#8F6A3C'], diamond: ['#000000', '#625C4C'] },
  codeButton: {
    basic: { ground: '#FFFFFF', onGround: '#3F5AB5' },
    vip: { ground: '#FFFFFF', onGround: '#6E4322' },
    diamond: { ground: '#FFD769', onGround: '#1A1713' },
  },
  copyButton: {
    basic: { ground: '#3F5AB5', onGround: '#FFFFFF' },
    vip: { ground: '#6E4322', onGround: '#FFFFFF' },
    diamond: { ground: '#2C2A22', onGround: '#FFD769' },
    copied: '#428200',
  },
  tierLabel: {
    basic: { ground: ['#EDFBFC', '#EDFBFC'], text: '#0C7077' },
    vip: { ground: ['#F6EFE8', '#F6EFE8'], text: '#6E4322' },
    diamond: { ground: ['#625C4C', '#000000'], text: '#FFD769' },
  },
  /** Gradients of the staff label, by tier. */
  memberLabel: {
    diamond: ['#625C4C', '#2F2A23', '#1A1713', '#000000', '#000000'],
    vip: ['#B18958', '#8A6743', '#8A6743', '#8A6743', '#6E4322'],
    basic: ['#6387E9', '#2744C6'],
    plain: ['rgba(63, 63, 63, 1)', 'rgba(126, 126, 126, 1)'],
  },
  /** The card with the member's points, by tier. */
  pointsCard: {
    basic: { entry: '#E3EBFC', onEntry: '#3F5AB5', points: '#3F5AB5' },
    vip: { entry: '#F2E7CB', onEntry: '#6E4322', points: '#6E4322' },
    diamond: { entry: '#1A1713', onEntry: '#FFFFFF', points: '#FFD769' },
  },
  map: { sea: '#CFE4F7', land: '#FAF7EF', beyond: '#E8E6E0', shore: '#9FBBD4' },
  messages: { accounts: '#924FFF', other: '#222222' },
  /**
   * Backgrounds: a selected coupon, the banner for bank offers, its message for staff, and the label of a linked card.
   */
  offers: { chosen: '#F5FBFF', banner: '#E0F2FD', staff: '#F4FEFF', staffDay: '#FFEAA4', linked: '#C9F3EE' },
  orderStatus: { delivering: '#3FA7F3', done: '#68B917', over: '#9B9B9B', processing: '#F09F54', rejected: '#737373' },
  pictures: { missing: '#EEEEEE', counter: '#B2B2B2', dot: '#4A4A4A' },
  popups: { cancel: '#007AFF', dot: '#DCDCDC', editButton: '#D9D9D9', compare: 'rgba(10, 20, 52, .7)' },
  product: {
    promotionTag: '#F58626',
    offerTag: '#FF7A00',
    tab: '#888888',
    toolTip: '#4A4A4A',
    factName: '#1B3989',
    unfold: '#2E4AA2',
    dashes: '#C7C7C7',
  },
  stepper: { number: '#6A6A6A', pressed: '#536BBD', soldOut: '#FFDBD5', pill: '#F3F3F3', grey: '#F2F2F2' },
  /** The home page's product tiles: their backgrounds, and those of price and offer labels. */
  tiles: {
    member: '#98E5D9',
    other: '#FED33F',
    viewed: '#DDF1FF',
    newIn: '#FFE4CB',
    exclusive: '#FFF2BD',
    brand: '#DDF7DC',
    delivery: '#D9E5FF',
    multiBuy: '#F58220',
    promotion: '#35A7F4',
    sale: '#FF1616',
    rank: '#3879FF',
    deals: ['#FFC862', '#FFAE19'],
    chosenDeal: '#FFBE42',
    onChosenDeal: '#5A3A00',
  },
  /** The tile with the number of further products in a list. */
  wishlist: { more: '#626DAD' },
  tabs: { other: '#868096', greeting: '#F78523' },

  /** Reminders of promotion days, which are for groups of members. */
  promotionDays: {
    cardOffer: { ground: ['#DA0011', '#740009'], badge: '#77010A', fade: 'rgba(117, 0, 9, 0)' },
    loyalty: { ground: ['#3FD7E2', '#9AE7D7'], badge: '#D9F8F3', fade: 'rgba(153, 231, 215, 0)' },
    gold: { ground: ['#F8DB95', '#E5C26A'], fade: 'rgba(229, 194, 106, 0)' },
    diamondBadge: '#202020',
    vipBadge: '#FFF8DF',
  },
  /** Bulk prices, for all shoppers and for members. */
  tiers: {
    all: { edge: ['#FF8300', '#FF4B00'], tag: '#FFFFFF', face: '#FFF8F1', price: '#FD2500', note: '#FF7A00' },
    members: { edge: ['#8AEADF', '#00E6CC'], tag: '#262626', face: '#F2FCFC', price: '#262626', note: '#00A1AA' },
  },
};
