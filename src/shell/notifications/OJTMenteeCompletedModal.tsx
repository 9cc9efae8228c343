import type { Ref } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { dateText } from '../../models/dateText';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { navigateToScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';

interface OJTMenteeCompletedModalProps {
  forwardRef: Ref<ModalBoxHandle>;
  ojt: {
    ojtName?: string;
    conductedOn?: string;
    conductedBy?: string;
    result?: string;
    score?: number | string;
  };
  onClose: () => void;
  navigation: Navigation;
}

interface ScoreProps {
  label: string;
  value: string;
  color: string;
  testID: string;
}

const Score = ({ label, value, color, testID }: ScoreProps) => (
  <View style={styles.score}>
    <AppText type={TextType.SNORMAL} style={styles.label}>
      {label}
    </AppText>
    <AppText type={TextType.XLBOLD} uppercase style={{ color }} testID={testID}>
      {value}
    </AppText>
  </View>
);

const Detail = ({ label, value, testID }: { label: string; value: string; testID: string }) => (
  <AppText style={styles.detail}>
    {`${label}: `}
    <AppText type={TextType.SEMIBOLD} testID={testID}>
      {value}
    </AppText>
  </AppText>
);

/** Shows an on-the-job training that somebody else marked as completed; congratulates unless it failed. */
export function OJTMenteeCompletedModal({
  forwardRef,
  ojt,
  onClose,
  navigation,
}: OJTMenteeCompletedModalProps) {
  const window = useWindowDimensions();
  const { activity, metrics, ojt: texts, peopleAnalytics } = CurrentLanguage.Language;
  const { result, score } = ojt;
  const date = dateText(ojt.conductedOn, 'MMM DD, YYYY');
  const ojtName = ojt.ojtName ?? '';
  const conductedBy = ojt.conductedBy ?? '';
  const hasFailed = Boolean(result) && result?.toLowerCase() !== 'pass';
  const showDetails = () => {
    navigateToScreen(navigation, RouteNames.OJT_HISTORY, { isHistory: true, ojtType: 'TAKE' });
    onClose();
  };
  return (
    <AppModalBox ref={forwardRef} style={[styles.box, { maxHeight: window.height * 0.9 }]}>
      <View style={styles.header}>
        <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.title}>
          {hasFailed ? fillTerms(texts.ojtMarkedAsCompleted) : texts.congratulationsText}
        </AppText>
        <AppImage
          source={ImageAssets.cancelSVG}
          fontIcon
          size={15}
          tintColor={CurrentTheme.Theme.BLACK}
          testID="ojt-completed-close"
          onPress={onClose}
          containerStyle={[CommonStyles.topBarButtonContainer, styles.close]}
        />
      </View>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
        {!hasFailed && <SVGView source={SvgAssets.ojtCompletedSmall} />}
        {Boolean(result) && (
          <View style={styles.scores}>
            <Score
              label={metrics.score}
              value={`${score ?? 0}%`}
              color={hasFailed ? Theme.TEXTCOLOR : Theme.SUCCESS}
              testID="score"
            />
            <View style={styles.line} />
            <Score
              label={activity.quiz.resultHeading}
              value={hasFailed ? peopleAnalytics.fail : peopleAnalytics.pass}
              color={hasFailed ? Theme.ALERT : Theme.SUCCESS}
              testID="result"
            />
          </View>
        )}
        {conductedBy !== '' && <Detail label={texts.conductedBy} value={conductedBy} testID="conductedBy" />}
        {date !== '' && <Detail label={texts.conductedOn} value={date} testID="conductedDate" />}
        <AppText style={styles.sentence}>
          {hasFailed ? texts.youHaveCompleted : texts.youHaveSuccessfullyCompleted}
        </AppText>
        <AppText type={TextType.LBOLD} style={styles.name} testID="name">
          {`“${ojtName}”`}
        </AppText>
      </ScrollView>
      <AppButton
        buttonNeutral
        title={peopleAnalytics.viewDetails}
        onPress={showDetails}
        containerStyle={CommonStyles.hideShadow}
        testID="ojt-completed-details"
      />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, borderRadius: 12, overflow: 'hidden' },
  header: { minHeight: 60, justifyContent: 'center', paddingVertical: 12 },
  title: { marginHorizontal: 44, color: Theme.BLACK, textAlign: 'center' },
  close: { position: 'absolute', top: 8, end: 4 },
  scroll: { flexGrow: 0, flexShrink: 1 },
  body: { alignItems: 'center', paddingHorizontal: 20, paddingBottom: 24 },
  scores: { flexDirection: 'row', marginTop: 16 },
  score: { minWidth: 110, alignItems: 'center' },
  label: { color: Theme.TEXTCOLORSIX },
  line: { width: 1, backgroundColor: Theme.SILVER },
  detail: { marginTop: 12, color: Theme.TEXTCOLOR, textAlign: 'center' },
  sentence: { marginTop: 20, color: Theme.TEXTCOLOR, textAlign: 'center' },
  name: { marginTop: 4, color: Theme.TEXTCOLOR, textAlign: 'center' },
});
