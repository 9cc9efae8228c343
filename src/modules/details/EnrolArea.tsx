import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { LearnerModule } from '../../models/module/LearnerModule';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { EnrollButton } from '../cards/EnrollButton';
import type { ModuleVersions } from './useModuleVersions';

const { NOT_ENROLLED, ENROLLING_TO_NEW_SKILL, COMPLETED } = LearnerModule.EnrollmentStatus;

interface EnrolAreaProps {
  module: LearnerModule;
  enrollStatus: number;
  /** Whether the conditions for an enrolment are being checked. */
  isBusy: boolean;
  /** Whether the list of batches has loaded. Learners then enrol there, not with the button here. */
  openBatch: boolean;
  isFromSkillListing: boolean;
  versions: ModuleVersions;
  navigation: Navigation;
  onPress: () => void;
}

/** Managers can enrol their people in the newest version of a module, but not in an older one. */
const canEnrollReportees = (module: LearnerModule, versions: ModuleVersions) =>
  !ApplicationSettingsHelper.isVersionEnabled ||
  !module.isVersionEnabled() ||
  versions.list.length === 0 ||
  versions.isNewest;

const Notice = ({ text }: { text: string }) => (
  <AppText type={TextType.SMEDIUM} style={styles.notice}>
    {text}
  </AppText>
);

function expiredText({ moduleDueDate }: LearnerModule) {
  return fillTerms(CurrentLanguage.Language.module.moduleLockedMessage, {
    dueDate: DateFormatHelper.formatDate(moduleDueDate, 'Do MMMM, YY'),
    dueDateLT: DateFormatHelper.formatDate(moduleDueDate, 'LT'),
  });
}

function contentOf(props: EnrolAreaProps) {
  const { module, enrollStatus, isBusy, openBatch, versions, navigation, onPress } = props;
  const texts = CurrentLanguage.Language.module;
  const { userId, hasReportees } = AppHelper.getAppUser();
  if (props.isFromSkillListing) return null;
  if (module.authorUserId === userId) {
    return <Notice text={fillTerms(texts.myModuleAsLearner)} />;
  }

  const isForReportees = module.isSelfPaced() && hasReportees;
  const reporteesButton = isForReportees && canEnrollReportees(module, versions) && (
    <AppButton
      buttonNeutral
      title={texts.enrollReportees}
      onPress={() =>
        navigateToScreen(navigation, RouteNames.ENROLL_REPORTEES_TO_MODULE, { moduleData: module })
      }
      touchableStyle={styles.buttonArea}
      containerStyle={styles.quietButton}
      textStyle={styles.quietText}
    />
  );
  // Self-paced modules open from the list of their activities. A partner's module has none, so it opens here.
  const opensHere = module.isHostedModule && !module.isModuleExpired();
  if (isForReportees && enrollStatus === COMPLETED && !opensHere) {
    return reporteesButton ? <View style={styles.row}>{reporteesButton}</View> : null;
  }
  if (module.isModuleExpired()) return <Notice text={expiredText(module)} />;
  if (module.isClassRoomModule() && (openBatch || enrollStatus !== NOT_ENROLLED)) return null;
  return (
    <>
      {module.isCertificateTrack && enrollStatus === NOT_ENROLLED && (
        <Notice text={fillTerms(texts.paidCourseWarning)} />
      )}
      <View style={styles.row}>
        {reporteesButton}
        <View style={styles.buttonArea}>
          <EnrollButton
            enrollStatus={isBusy ? ENROLLING_TO_NEW_SKILL : enrollStatus}
            partnerId={module.moocPartnerId}
            moduleData={module}
            clickMethod={onPress}
            containerStyle={styles.button}
          />
        </View>
      </View>
    </>
  );
}

/**
 * The bottom of a module's page, with what the learner can do with the module now; null if that is nothing.
 */
export function drawEnrolArea(props: EnrolAreaProps) {
  const content = contentOf(props);
  return content && <BottomBar style={styles.area}>{content}</BottomBar>;
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  area: { gap: 8 },
  notice: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  row: { flexDirection: 'row', alignSelf: 'center', gap: 12, width: '100%', maxWidth: 560 },
  buttonArea: { flex: 1 },
  button: { elevation: 0, shadowOpacity: 0 },
  quietButton: {
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  quietText: { color: Theme.PRIMARYCOLOR },
});
