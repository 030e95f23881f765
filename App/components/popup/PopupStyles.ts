import { StyleSheet } from 'react-native';
import { Colors, font } from '@/components/theme';

const ROUND = 30;
const left = { borderTopLeftRadius: ROUND, borderBottomLeftRadius: ROUND };
const right = { borderTopRightRadius: ROUND, borderBottomRightRadius: ROUND };
const BORDER = '#E6E7E8';

const centred = { textAlign: 'center', color: Colors.lridium } as const;
const title = { ...font('Roboto-Bold'), ...centred, fontSize: 20, lineHeight: 26 } as const;
const text = { ...font('Roboto-Regular'), ...centred, fontSize: 14, lineHeight: 20 } as const;
const label = { ...font('Roboto-Medium'), fontSize: 16, textAlign: 'center' } as const;
const halfBtn = { alignItems: 'center', justifyContent: 'center' } as const;

const WIDE_ROUND = 32;
const wishlistBtn = { ...halfBtn, flex: 1, height: 50 } as const;

/** The common look of whatever lies over the screens. */
export const PopupStyles = StyleSheet.create({
  maskStyle: { position: 'absolute', width: '100%', height: '100%', alignItems: 'center', justifyContent: 'center' },
  container: { width: 305, maxHeight: '96%', paddingTop: 25, borderRadius: ROUND, backgroundColor: Colors.white },

  title: { ...title, marginHorizontal: 20, marginBottom: 16 },
  content: { ...text, marginHorizontal: 20, marginBottom: 24 },
  footer: { ...text, marginHorizontal: 20, marginBottom: 24 },

  btnBox: { flexDirection: 'row', justifyContent: 'center' },
  halfBtn: { ...halfBtn, flexGrow: 1, width: 152, height: 49, borderWidth: 1, borderColor: BORDER },
  halfBtnText: label,
  extraStyle: { height: 49, marginBottom: 0, paddingBottom: 0 },

  // Looked up by the type of the button.
  okBtn: { ...right, borderColor: Colors.ceruleanBlue, backgroundColor: Colors.ceruleanBlue },
  okText: { color: Colors.white },
  cancelBtn: { ...left, backgroundColor: Colors.white },
  cancelText: { color: Colors.ceruleanBlue },
  expressOkBtn: { ...right, borderColor: Colors.mikadoYellow, backgroundColor: Colors.mikadoYellow },
  expressOkText: { color: Colors.lridium },
  expressCancelBtn: { ...left, backgroundColor: Colors.white },
  expressCancelText: { color: Colors.lridium },

  modalTitle: title,
  modalContent: text,
  popupTitle: title,
  popupContent: text,
  popupFallbackAction: { ...text, color: Colors.ceruleanBlue, textDecorationLine: 'underline' },
  highlightedText: font('Roboto-Bold'),
  ccsModelTitle: { ...title, ...font('Roboto-Medium'), marginBottom: 24 },
  ccsModelContent: { ...text, marginBottom: 10 },

  wishlistContainer: {
    width: '82%',
    maxWidth: 360,
    borderRadius: WIDE_ROUND,
    backgroundColor: Colors.white,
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
  wishListCancelBtn: { borderTopWidth: 1, borderColor: BORDER },
  cancelButtonText: { ...label, color: Colors.ceruleanBlue },
  submitButton: {
    ...wishlistBtn,
    borderTopRightRadius: WIDE_ROUND,
    borderBottomRightRadius: WIDE_ROUND,
    backgroundColor: Colors.ceruleanBlue,
  },
  submitButtonText: { ...label, color: Colors.white },
});
