import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { StringTable } from '../../core/languages/en';
import type { GlyphName } from '../../core/theme/glyphNames';

type Read = (texts: StringTable) => string;

const back: Read = ({ common }) => common.backText;
const close: Read = ({ common }) => common.closeText;
const add: Read = ({ common }) => common.add;
const remove: Read = ({ common }) => common.deleteText;
const filter: Read = ({ common }) => common.filterTitle;
const sort: Read = ({ filter: { sortTitle } }) => sortTitle;
const share: Read = ({ header }) => header.share;
const download: Read = ({ header }) => header.download;
const information: Read = ({ header }) => header.information;

/** What screen readers say for a glyph button, where pressing that glyph does the same everywhere. */
const labels: { readonly [Name in GlyphName]?: Read } = {
  backSVG: back,
  backAndroidSVG: back,
  backiOSSVG: back,
  cancelSVG: close,
  close,
  crossSVG: close,
  wrongUnFilledSVG: close,
  addSVG: add,
  addWithOutlineSVG: add,
  delete: remove,
  trash: remove,
  editSVG: ({ common }) => common.edit,
  filter,
  filterBox: filter,
  sortBox: sort,
  sortIcon: sort,
  sort_new: sort,
  share,
  shareFilled: share,
  download1: download,
  downloadSVG: download,
  information,
  info1: information,
  menuSVG: ({ header }) => header.menu,
  optionsSVG: ({ common }) => common.moreOptionsText,
  nextActivity: ({ common }) => common.next,
  searchSVG: ({ common }) => common.inputPlaceholderSearch,
  sendSVG: ({ common }) => common.send,
  cameraSVG: ({ common }) => common.cameraText,
  microphone: ({ header }) => header.voiceSearch,
  qrCode: ({ module }) => module.scanQRCode,
  calendarView: ({ calendar }) => calendar.title,
  notificationUnFilled: ({ notification }) => notification.title,
  rating: ({ header }) => header.rate,
  ratingUnFilled: ({ header }) => header.rate,
};

export const glyphLabel = (name: unknown) => labels[name as GlyphName]?.(CurrentLanguage.Language);
