import { LinearGradient } from 'expo-linear-gradient';
import { useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { getProficiencyLevel } from '../../models/getProficiencyLevel';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import { AppText, TextType } from '../../ui/AppText';
import { readingColumn } from '../../ui/columns';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { OverlayModalBox } from '../../ui/dialogs/OverlayModalBox';
import { plainText } from '../../ui/html/plainText';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { ReadMoreText } from '../../ui/ReadMoreText';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import type { SkillLearnerDetails } from '../learningProgress';
import { MySkillCategoryTagView } from '../MySkillCategoryTagView';

interface SkillPictureHeaderProps {
  skill: SkillLearnerDetails;
  onBack: () => void;
  onOpenEnrollments: () => void;
}

function OptionsMenu({ onOpenEnrollments }: Pick<SkillPictureHeaderProps, 'onOpenEnrollments'>) {
  const menu = useRef<ModalBoxHandle>(null);
  const { top } = useInsets();
  const { paddingEnd } = useSidePadding();
  const { common, mySkills } = CurrentLanguage.Language;
  const choose = () => {
    menu.current?.close();
    onOpenEnrollments();
  };
  return (
    <>
      <AppImage
        fontIcon
        source={ImageAssets.optionsSVG}
        size={24}
        tintColor={CurrentTheme.Theme.WHITE}
        onPress={() => menu.current?.open()}
        touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
        accessibilityLabel={common.moreOptionsText}
        testID="skill-options"
      />
      <OverlayModalBox
        ref={menu}
        position="top"
        backdropPressToClose
        backButtonClose
        backdropOpacity={0}
        style={[styles.menu, { top: top + 40, end: paddingEnd + 15 }]}
      >
        <Touchable
          onPress={choose}
          accessibilityRole="menuitem"
          style={styles.entry}
          testID="skill-enrollments"
        >
          <AppText>{mySkills.myEnrollments}</AppText>
        </Touchable>
      </OverlayModalBox>
    </>
  );
}

/** A skill's picture, with its name, description and the learner's level on top. */
export function SkillPictureHeader({ skill, onBack, onOpenEnrollments }: SkillPictureHeaderProps) {
  const { width, height } = useWindowDimensions();
  const { top } = useInsets();
  const sidePadding = useSidePadding();
  const { skillName, imageUrl, programCategoryName } = skill;
  const description = plainText(skill.description);
  const current = skill.proficiency?.current;
  const { PRIMARYCOLOR, TRANSPARENT, BLACK } = CurrentTheme.Theme;
  const showAll = () => AppAlert.show({ title: skillName, message: description, isCancelable: true });
  return (
    <View
      style={[
        styles.header,
        { minHeight: Math.min(width / 1.8, height / 3) + top, paddingTop: top },
        sidePadding,
      ]}
    >
      {imageUrl ? (
        <AppAnimatedImage
          uri={imageUrl}
          thumbnail={ImageAssets.placeholderImage}
          containerStyle={StyleSheet.absoluteFill}
          pictureStyles={styles.picture}
        />
      ) : null}
      <LinearGradient colors={[TRANSPARENT, BLACK]} style={StyleSheet.absoluteFill} />
      <View style={styles.controls}>
        <HeaderBack onPress={onBack} tint={PRIMARYCOLOR} style={styles.back} />
        <OptionsMenu onOpenEnrollments={onOpenEnrollments} />
      </View>
      <View style={styles.texts}>
        {programCategoryName ? (
          <MySkillCategoryTagView fromAppHeader programCategoryName={programCategoryName} />
        ) : null}
        <AppText type={TextType.LSEMIBOLD} numberOfLines={1} accessibilityRole="header" style={styles.text}>
          {skillName}
        </AppText>
        {description ? (
          <ReadMoreText
            text={description}
            numberOfLines={2}
            isTextClickable
            onReadMorePress={showAll}
            textStyle={styles.text}
            readMoreStyles={[styles.text, styles.link]}
          />
        ) : null}
        {current != null && (
          <View style={styles.level}>
            <AppText
              type={TextType.SSEMIBOLD}
              numberOfLines={1}
              style={styles.levelText}
              testID="skill-level"
            >
              {`🏅 ${getProficiencyLevel(current, skill.proficiencyScaleLevels) ?? ''}`}
            </AppText>
          </View>
        )}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  header: { justifyContent: 'space-between', backgroundColor: Theme.GREY },
  picture: { width: '100%', height: '100%', borderRadius: 0 },
  controls: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 8,
    paddingHorizontal: 15,
  },
  back: { width: 30, height: 30, borderRadius: 15, backgroundColor: Theme.WHITE },
  menu: {
    position: 'absolute',
    width: 'auto',
    height: 'auto',
    borderRadius: 6,
    borderBottomStartRadius: 6,
    borderBottomEndRadius: 6,
    backgroundColor: Theme.WHITE,
  },
  entry: { minHeight: 44, justifyContent: 'center', paddingHorizontal: 16 },
  texts: { ...readingColumn, gap: 4, paddingHorizontal: 15, paddingBottom: 12 },
  text: { color: Theme.WHITE },
  link: { textDecorationLine: 'underline' },
  level: {
    width: '50%',
    maxWidth: 240,
    marginTop: 4,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderStartWidth: 4,
    borderColor: '#5D38DF',
    backgroundColor: Theme.WHITE,
  },
  levelText: { color: Theme.BLACK },
});
