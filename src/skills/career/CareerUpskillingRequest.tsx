import { useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { loadable } from '../../shell/loadable';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { pageButton } from '../../ui/columns';
import { ScrollView } from '../../ui/lists/ScrollView';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { Touchable } from '../../ui/Touchable';

const AddedSkills = loadable(async () => (await import('../classic/AddedSkills')).AddedSkills);

const FOLDED_LINES = 2;

/** A text of two lines that can be unfolded when there is more of it. */
function Remarks({ text }: { text: string }) {
  const [isOpen, setOpen] = useState(false);
  const [heights, setHeights] = useState({ folded: 0, whole: 0 });
  const { showMore, showLess } = CurrentLanguage.Language.mySkills;
  const measure =
    (name: keyof typeof heights) => (event: { nativeEvent: { layout: { height: number } } }) => {
      const { height } = event.nativeEvent.layout;
      setHeights((held) => ({ ...held, [name]: height }));
    };
  return (
    <View style={styles.remarks}>
      <AppText
        numberOfLines={isOpen ? undefined : FOLDED_LINES}
        onLayout={isOpen ? undefined : measure('folded')}
      >
        {text}
      </AppText>
      <View aria-hidden style={styles.unseen}>
        <AppText onLayout={measure('whole')}>{text}</AppText>
      </View>
      {heights.whole > heights.folded + 1 && (
        <Touchable
          onPress={() => setOpen(!isOpen)}
          aria-expanded={isOpen}
          style={styles.toggle}
          testID="manager-remarks-more"
        >
          <AppText type={TextType.SSEMIBOLD} style={styles.link}>
            {isOpen ? showLess : showMore}
          </AppText>
        </Touchable>
      )}
    </View>
  );
}

/**
 * Shown when a request for another role was approved: the manager's remarks, and the skills that were added.
 */
export function CareerUpskillingRequest({ navigation, route }: ScreenProps<'CAREER_UPSKILLING_REQUEST'>) {
  const { managerComments = '', targetRoleName = '', skills = [] } = route.params ?? {};
  const hasSkills = skills.length > 0;

  const { mySkills, notification, common } = CurrentLanguage.Language;
  return (
    <ScrollView style={styles.screen} contentContainerStyle={styles.content}>
      <View style={styles.card}>
        <View style={styles.row}>
          <AppSVG source={SvgAssets.upSkillingRequestApproved} width={56} height={56} />
          <AppText type={TextType.BOLD} numberOfLines={4} trimSpaces={false} style={styles.fill}>
            {`${fillTerms(mySkills.upskillingApproveText, { career: targetRoleName })} `}
            <AppText type={TextType.BOLD} style={styles.approved}>
              {notification.approvedText.toLowerCase()}
            </AppText>
          </AppText>
        </View>
        <AppText>{mySkills.carrerBasedSkillsAdded}</AppText>
      </View>
      {managerComments !== '' && (
        <>
          <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
            {mySkills.managerRemarksText}
          </AppText>
          <Remarks text={managerComments} />
        </>
      )}
      {hasSkills && (
        <>
          <View style={styles.row}>
            <AppSVG source={SvgAssets.informationSvg} width={20} height={20} />
            <AppText style={styles.fill}>{mySkills.pinDesiredSkills}</AppText>
          </View>
          <View style={styles.strip}>
            <AddedSkills skills={skills} navigation={navigation} />
          </View>
        </>
      )}
      <AppButton
        buttonNeutral
        title={common.continueText}
        onPress={() => {
          navigation.goBack();
          fireRefreshEvents('changedRole');
        }}
        containerStyle={styles.buttonBox}
        touchableStyle={styles.button}
        textStyle={styles.link}
        testID="upskilling-continue"
      />
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  content: { gap: 16, padding: 16, paddingBottom: 60 },
  // The skill cards have a margin of their own, and scroll up to the screen's edges.
  strip: { marginHorizontal: -16 },
  card: { gap: 12, padding: 16, borderRadius: 8, backgroundColor: Theme.OJT_CARD_BG },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  fill: { flex: 1 },
  approved: { color: Theme.COMPLETED_TEXT },
  remarks: { padding: 12, borderWidth: 1, borderColor: Theme.LIGHTGREY, borderRadius: 8 },
  // An invisible copy of the text, as wide as the visible one, that measures its full height.
  unseen: { position: 'absolute', top: 12, start: 12, end: 12, opacity: 0, pointerEvents: 'none' },
  toggle: { alignSelf: 'flex-end', minHeight: 32, justifyContent: 'center' },
  link: { color: Theme.PRIMARYCOLOR },
  button: pageButton,
  buttonBox: {
    minHeight: 36,
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
    borderRadius: 18,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
});
