import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import { Touchable } from '../../../ui/Touchable';
import type { Trainer } from './requests';

/** The trainers of a batch. A press on the heading shows them. */
export function TrainerList({ trainers }: { trainers: Trainer[] }) {
  const [isExpanded, setExpanded] = useState(false);
  return (
    <View>
      <Touchable
        onPress={() => setExpanded(!isExpanded)}
        aria-expanded={isExpanded}
        style={styles.heading}
        testID="classroom-trainers"
      >
        <AppText type={TextType.BOLD} style={styles.text}>
          {CurrentLanguage.Language.module.trainerText}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={isExpanded ? ImageAssets.upArrowSVG : ImageAssets.downArrowSVG}
          size={16}
          tintColor={CurrentTheme.Theme.NEUTRALCOLOR}
        />
      </Touchable>
      {isExpanded &&
        trainers.map(({ userId, userFullName, profilePic, metadata_0 }, index) => (
          <View key={userId ?? index} style={styles.trainer}>
            <UserProfileImage name={userFullName} profileImage={profilePic} size={50} />
            <View style={styles.text}>
              <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.name}>
                {userFullName}
              </AppText>
              {metadata_0 ? (
                <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.about}>
                  {metadata_0}
                </AppText>
              ) : null}
            </View>
          </View>
        ))}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  text: { flex: 1, color: Theme.TEXTCOLOR },
  trainer: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  name: { color: Theme.TEXTCOLOR },
  about: { color: Theme.TEXTCOLORSIX },
});
