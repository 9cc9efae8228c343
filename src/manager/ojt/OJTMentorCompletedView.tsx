import { View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { pageButton } from '../../ui/columns';
import { LoadingMask } from '../../ui/LoadingMask';
import { LoadingState } from '../../ui/lists/LoadingState';
import { ScrollView } from '../../ui/lists/ScrollView';
import { useLoad } from '../../ui/lists/useLoad';
import { SVGView } from '../../ui/pictures/SVGView';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useBackPress } from '../../ui/useBackPress';
import { OJTAPIHelper, type OJTCompletionDetails } from '../OJTAPIHelper';

const Row = ({ label, value }: { label: string; value?: string | null }) =>
  value ? (
    <AppText style={styles.text}>
      <AppText type={TextType.BOLD}>{`${label}:`}</AppText>
      {` ${value}`}
    </AppText>
  ) : null;

function Result({ passPercentage, passResult }: OJTCompletionDetails) {
  const { ojt, peopleAnalytics } = CurrentLanguage.Language;
  const hasScore = (passPercentage ?? '') !== '';
  return (
    <View style={styles.result} testID="ojt-result">
      {hasScore && <Row label={ojt.percentage} value={`${passPercentage}%`} />}
      {hasScore && <View style={styles.separator} />}
      <AppText type={TextType.SEMIBOLD} style={{ color: passResult ? Theme.SUCCESS : Theme.ALERT }}>
        {passResult ? peopleAnalytics.pass : peopleAnalytics.fail}
      </AppText>
    </View>
  );
}

/** Shows the evaluator how the learner did. */
export function OJTMentorCompletedView({ navigation, route }: ScreenProps<'OJT_MENTOR_COMPLETED_VIEW'>) {
  const { evaluationId, evaluateeId, userName, name, passSetting } = route.params!.ojt;
  const details = useLoad({
    key: ['ojtResult', evaluationId, evaluateeId],
    load: () => OJTAPIHelper.getOjtCompletionDetails(evaluationId, evaluateeId),
  });
  // Blocks the device's back button: only the OK button leaves. Another screen on top can still go back.
  useBackPress(() => navigation.isFocused());

  const leave = () => {
    fireRefreshEvents('endedTraining');
    closeOwnScreen(navigation);
  };
  const { common, filter, ojt } = CurrentLanguage.Language;
  return (
    <SafeAreaView style={styles.screen}>
      <StatusBarConfiguration isOnLight />
      {details.loadingState === LoadingState.FETCHING ? (
        <LoadingMask />
      ) : (
        <ScrollView contentContainerStyle={styles.content}>
          <SVGView source={SvgAssets.ojtCompleted} width={220} height={170} />
          <AppText type={TextType.XLBOLD} accessibilityRole="header" style={styles.text}>
            {fillTerms(ojt.ojtCompleted)}
          </AppText>
          <Row label={filter.name} value={userName} />
          <Row label={fillTerms(ojt.ojtTitle)} value={name} />
          {passSetting?.isGrading && details.data && <Result {...details.data} />}
          {passSetting?.isGrading && !details.data && (
            <View style={styles.failure}>
              <AppText style={styles.text}>{common.emptyView.sorryWeAreLost}</AppText>
              <AppButton buttonNeutral title={common.tryAgainText} onPress={details.retry} />
            </View>
          )}
          <Row label={ojt.completedOn} value={DateFormatHelper.formatDate(undefined, 'MMM DD, YYYY')} />
        </ScrollView>
      )}
      <BottomBar isBare>
        <AppButton
          buttonNeutral
          title={ojt.okFullText}
          onPress={leave}
          containerStyle={styles.buttonBox}
          touchableStyle={styles.button}
          testID="ojt-completed-ok"
        />
      </BottomBar>
    </SafeAreaView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 24 },
  text: { color: Theme.TEXTCOLOR, textAlign: 'center' },
  result: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  separator: { width: 1, height: 16, backgroundColor: Theme.GREY12 },
  failure: { alignItems: 'center', gap: 10 },
  button: { ...pageButton, marginVertical: 24 },
  buttonBox: { height: 50, borderRadius: 10 },
});
