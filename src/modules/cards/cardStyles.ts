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
  picture: {
    width: '100%',
    overflow: 'hidden',
    borderTopStartRadius: CARD_RADIUS,
    borderTopEndRadius: CARD_RADIUS,
    backgroundColor: Theme.PLACEHOLDER_BACKGROUND,
  },
  // The picture takes the height that the texts leave, so that cards of one height have no gaps.
  flexible: { flexGrow: 1, flexShrink: 1, flexBasis: 124, minHeight: 84 },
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
  version: { height: 18, marginTop: 6 },
  tag: { position: 'absolute', height: 22, paddingVertical: 0, paddingHorizontal: 8 },
  atStart: { bottom: 8, start: 8 },
  atEnd: { bottom: 8, end: 8 },
});
