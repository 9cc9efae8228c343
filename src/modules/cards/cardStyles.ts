import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { CARD_RADIUS, raisedCard } from '../../ui/raisedCard';

const { Theme } = CurrentTheme;

/** What the cards of modules and of content items have in common. */
export const cardStyles = AppStyleSheet.create({
  card: {
    marginHorizontal: 6.5,
    marginVertical: 13,
    ...raisedCard,
  },
  press: { flex: 1, borderTopStartRadius: CARD_RADIUS, borderTopEndRadius: CARD_RADIUS },
  // Covers are drawn for this shape. If the texts need more room, covers lose height but keep their width.
  cover: {
    width: '100%',
    minWidth: '100%',
    minHeight: 84,
    flexShrink: 1,
    ios: { aspectRatio: 1.4 },
    android: { aspectRatio: 1.5 },
  },
  picture: {
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
    backgroundColor: Theme.PLACEHOLDER_BACKGROUND,
  },
  // Spreads the texts over the height that the cover leaves.
  texts: { flexGrow: 1, justifyContent: 'space-between' },
  image: { width: '100%', height: '100%', borderRadius: 0 },
  name: { minHeight: 36, color: Theme.TEXTCOLOR },
  // As high as a skill's tag, so that the texts of cards with and without one line up.
  skill: { minHeight: 22, marginTop: 6 },
  skillTag: {
    maxWidth: '100%',
    height: 22,
    paddingVertical: 0,
    paddingHorizontal: 8,
    backgroundColor: Theme.TAGBG,
  },
  skillText: { color: Theme.TEXTCOLORTHREE },
  version: { minHeight: 18, marginTop: 6 },
  tag: { position: 'absolute', height: 22, paddingVertical: 0, paddingHorizontal: 8 },
  atStart: { bottom: 8, start: 8 },
  atEnd: { bottom: 8, end: 8 },
});
