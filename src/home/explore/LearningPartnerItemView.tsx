import { memo } from 'react';
import { View } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { moduleCountText } from '../../modules/cards/moduleCountText';
import type { LearningPartner } from '../../modules/lists/ExploreModulesDataHelper';
import { openSearch } from '../../search/openSearch';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { PictureOrPlaceholder } from '../../ui/cards/PictureOrPlaceholder';
import { Touchable } from '../../ui/Touchable';
import { linesFor } from '../../ui/textScale';

interface LearningPartnerItemViewProps {
  partner: LearningPartner;
  navigation: Navigation;
}

/** An outside provider of modules. A press searches for them. */
export const LearningPartnerItemView = memo(function LearningPartnerItemView(
  props: LearningPartnerItemViewProps,
) {
  const { partner, navigation } = props;
  const { imageUrl, partnerCaption, moduleCount } = partner;
  const partnerKeyword = partner.partnerKeyword ?? '';
  return (
    <Touchable
      rippleInForeground
      disabled={partnerKeyword === ''}
      onPress={() => openSearch(partnerKeyword, navigation)}
      style={styles.tile}
    >
      <View style={styles.logoArea}>
        <PictureOrPlaceholder
          url={imageUrl}
          resizeMode="contain"
          containerStyle={styles.logoBox}
          style={styles.logo}
        />
      </View>
      <View style={styles.details}>
        <AppText numberOfLines={linesFor(3)} lineHeight={18} style={styles.caption}>
          {partnerCaption}
        </AppText>
        <AppTag
          text={moduleCountText(moduleCount)}
          textType={TextType.SMEDIUM}
          textStyle={styles.countText}
          ctrStyle={styles.count}
        />
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tile: {
    width: 173,
    minHeight: 210,
    marginHorizontal: 6.5,
    marginVertical: 13,
    padding: 5,
    borderRadius: 5,
    backgroundColor: Theme.GREY3,
    borderColor: Theme.PALEGREY,
    shadowColor: Theme.SHADOW,
    shadowOffset: { width: 0, height: 1 },
    shadowRadius: 3,
    shadowOpacity: 1,
    elevation: 4,
    ios: { borderWidth: AppStyleSheet.hairlineWidth },
  },
  logoArea: {
    width: '100%',
    aspectRatio: 2,
    alignItems: 'center',
    overflow: 'hidden',
    borderTopStartRadius: 5,
    borderTopEndRadius: 5,
    backgroundColor: Theme.WHITE,
  },
  logoBox: { width: '80%', height: '100%' },
  logo: { width: '100%', height: '100%', resizeMode: 'contain' },
  details: { flexGrow: 1, marginTop: 16, marginBottom: 5, marginHorizontal: 10 },
  // Exactly three lines: in browsers, a higher text would show the tops of a fourth one.
  caption: { minHeight: 54, letterSpacing: -0.1, color: Theme.WHITE },
  count: {
    alignSelf: 'center',
    marginTop: 14,
    borderWidth: 1,
    borderColor: Theme.WHITE,
    backgroundColor: Theme.GREY3,
  },
  countText: { letterSpacing: -0.1 },
});
