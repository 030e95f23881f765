import { StyleSheet } from 'react-native';
import { font, palette, textStyles } from '@/components/theme';

const CORNER_RADIUS = 30;
const left = { borderTopLeftRadius: CORNER_RADIUS, borderBottomLeftRadius: CORNER_RADIUS };
const right = { borderTopRightRadius: CORNER_RADIUS, borderBottomRightRadius: CORNER_RADIUS };
const title = { ...textStyles.title, textAlign: 'center' } as const;
const text = { ...textStyles.body, textAlign: 'center' } as const;
const label = { ...textStyles.subheading, textAlign: 'center' } as const;
const halfBtn = { alignItems: 'center', justifyContent: 'center', paddingVertical: 6, paddingHorizontal: 8 } as const;

const WIDE_ROUND = 32;
const wishlistBtn = { ...halfBtn, flex: 1, minHeight: 50 } as const;

/** Shared styles of popups and sheets. */
export const PopupStyles = StyleSheet.create({
  maskStyle: { position: 'absolute', width: '100%', height: '100%', alignItems: 'center', justifyContent: 'center' },
  container: {
    width: 305,
    maxWidth: '96%',
    maxHeight: '96%',
    paddingTop: 25,
    borderRadius: CORNER_RADIUS,
    backgroundColor: palette.card,
  },

  title: { ...title, marginHorizontal: 20, marginBottom: 16 },
  content: { ...text, marginHorizontal: 20, marginBottom: 24 },
  footer: { ...text, marginHorizontal: 20, marginBottom: 24 },

  btnBox: { flexDirection: 'row', justifyContent: 'center' },
  halfBtn: {
    ...halfBtn,
    flexGrow: 1,
    flexShrink: 1,
    width: 152,
    minHeight: 49,
    borderWidth: 1,
    borderColor: palette.line,
  },
  halfBtnText: label,
  extraStyle: { height: 49, marginBottom: 0, paddingBottom: 0 },

  // Looked up by the type of the button.
  okBtn: { ...right, borderColor: palette.brand, backgroundColor: palette.brand },
  okText: { color: palette.onDark },
  cancelBtn: { ...left, backgroundColor: palette.card },
  cancelText: { color: palette.brand },
  expressOkBtn: { ...right, borderColor: palette.accent, backgroundColor: palette.accent },
  expressOkText: { color: palette.text },
  expressCancelBtn: { ...left, backgroundColor: palette.card },
  expressCancelText: { color: palette.text },

  modalTitle: title,
  modalContent: text,
  popupTitle: title,
  popupContent: text,
  popupFallbackAction: { ...text, color: palette.brand, textDecorationLine: 'underline' },
  highlightedText: font('Roboto-Bold'),
  ccsModelTitle: { ...title, ...font('Roboto-Medium'), marginBottom: 24 },
  ccsModelContent: { ...text, marginBottom: 10 },

  wishlistContainer: {
    width: '82%',
    maxWidth: 360,
    borderRadius: WIDE_ROUND,
    backgroundColor: palette.card,
  },
  wishlistTitle: { ...title, marginTop: 24, marginHorizontal: 20 },
  wishlistContent: { ...text, marginHorizontal: 20 },
  textInputGrp: { marginTop: 24, marginBottom: 5, marginHorizontal: 20.5 },
  wishlistBtnBox: {
    flexDirection: 'row',
    marginTop: 25,
    overflow: 'hidden',
    borderBottomLeftRadius: WIDE_ROUND,
    borderBottomRightRadius: WIDE_ROUND,
  },
  cancelButton: { ...wishlistBtn, borderTopLeftRadius: WIDE_ROUND, borderBottomLeftRadius: WIDE_ROUND },
  wishListCancelBtn: { borderTopWidth: 1, borderColor: palette.line },
  cancelButtonText: { ...label, color: palette.brand },
  submitButton: {
    ...wishlistBtn,
    borderTopRightRadius: WIDE_ROUND,
    borderBottomRightRadius: WIDE_ROUND,
    backgroundColor: palette.brand,
  },
  submitButtonText: { ...label, color: palette.onDark },
});
