import { Component, type ErrorInfo, type ReactNode } from 'react';
import { type StyleProp, type TextStyle, View } from 'react-native';
import { monotonicTime } from '../core/dates/measuredTime';
import { AppEvents } from '../core/events/AppEvents';
import { type ErrorReport, KorvalErrorTypes } from '../core/events/errorTypes';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { StorageHelper } from '../core/storage/StorageHelper';
import { LogHelper } from '../core/telemetry/LogHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SvgAssets } from '../core/theme/SvgAssets';
import { AppText, TextType } from './AppText';
import { LazySVGView } from './pictures/LazySVGView';
import { StatusBarConfiguration } from './StatusBarConfiguration';
import { Touchable } from './Touchable';

async function record({ error, type = KorvalErrorTypes.DEFAULT, params }: ErrorReport) {
  void LogHelper.logError({
    componentName: 'AppErrorView',
    error,
    params: { ...params, korvalErrorType: type },
  });
  // Opening the last notification may have caused the error. Forget it, or the next start would open it
  // again.
  const key = StorageHelper.keys.keyLastNotification;
  if (await StorageHelper.getItemOrNull(key)) await StorageHelper.deleteItem(key);
}

interface ErrorScreenProps {
  onPress: () => void;
  textStyle?: StyleProp<TextStyle>;
  /**
   * For an error beside the screens, as in the drawer: the screens still decide about the status bar's icons.
   */
  isBeside?: boolean;
}

function ErrorScreen({ onPress, textStyle, isBeside }: ErrorScreenProps) {
  return (
    <Touchable onPress={onPress} noFeedback style={styles.area}>
      <View style={styles.column}>
        <StatusBarConfiguration isOnLight={!isBeside} />
        <LazySVGView source={SvgAssets.pugVIEW} width={250} height={250} containerStyle={styles.picture} />
        <AppText type={TextType.LSEMIBOLD} style={[styles.text, textStyle]}>
          {CurrentLanguage.Language.common.emptyView.weSeemToBeLost}
        </AppText>
      </View>
    </Touchable>
  );
}

interface AppErrorViewProps {
  /**
   * Called when a tap closes the error screen, if the content had failed again soon after the previous tap.
   */
  onFailedAgain?: () => void;
  textStyle?: StyleProp<TextStyle>;
  /**
   * Reacts only when its content fails to draw, not to reported errors such as a failed press. For the
   * drawer, which is beside the screens.
   */
  isForDrawingOnly?: boolean;
  children?: ReactNode;
}

const FAILED_AGAIN_WITHIN = 10_000;

/**
 * Shows an error screen in place of its content when that fails to draw, or when a failure is reported. A tap
 * draws the content again.
 */
export class AppErrorView extends Component<AppErrorViewProps, { error: boolean }> {
  override state = { error: false };
  private drawnAfreshAt = Number.NEGATIVE_INFINITY;
  private hasFailedAgain = false;

  private noteFailure() {
    this.hasFailedAgain = monotonicTime() - this.drawnAfreshAt < FAILED_AGAIN_WITHIN;
  }

  static getDerivedStateFromError() {
    return { error: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo) {
    this.noteFailure();
    if (error instanceof Error) Object.assign(error, { componentStack });
    void record({ error });
  }

  override componentDidMount() {
    if (!this.props.isForDrawingOnly) AppEvents.bind('crashlytics:report', this.handleReport);
  }

  override componentWillUnmount() {
    AppEvents.unbind('crashlytics:report', this.handleReport);
  }

  private handleReport = (report: ErrorReport) => {
    this.noteFailure();
    void record(report);
    this.setState({ error: true });
  };

  private handlePress = () => {
    this.drawnAfreshAt = monotonicTime();
    this.setState({ error: false });
    if (this.hasFailedAgain) this.props.onFailedAgain?.();
  };

  override render() {
    if (!this.state.error) return this.props.children ?? null;
    const { isForDrawingOnly, textStyle } = this.props;
    return <ErrorScreen onPress={this.handlePress} textStyle={textStyle} isBeside={isForDrawingOnly} />;
  }
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  area: { flex: 1, justifyContent: 'center', backgroundColor: Theme.BACKGROUNDCOLOR },
  column: { width: '100%', alignItems: 'center', padding: 24 },
  picture: { backgroundColor: Theme.TRANSPARENT },
  text: { marginTop: 40, textAlign: 'center', color: Theme.BLACK },
});
