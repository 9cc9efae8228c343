import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { LazySVGView } from '../../ui/pictures/LazySVGView';
import type { EnrollableReportee } from '../ReporteeEnrollmentAPIHelper';
import type { ReporteeEnrolment } from './getReporteeEnrolment';
import { reporteeLines } from './reporteeFields';

interface EnrollReporteeCardProps {
  reportee: EnrollableReportee;
  enrolment: ReporteeEnrolment;
  onPress: () => void;
  /** True while this reportee is being enrolled or removed. */
  isBusy: boolean;
  /** True while any reportee is being enrolled or removed. */
  isDisabled: boolean;
}

/** A reportee, why they cannot be enrolled, and what the manager can do about it. */
export function EnrollReporteeCard(props: EnrollReporteeCardProps) {
  const { reportee, enrolment, onPress, isBusy, isDisabled } = props;
  const { action, warning } = enrolment;
  const { common, module } = CurrentLanguage.Language;
  return (
    <View style={styles.card} testID={`reportee-${reportee.userId}`}>
      {reporteeLines(reportee).map(({ key, name, value }) => (
        <View key={key} style={styles.line}>
          <AppText type={TextType.SBOLD} numberOfLines={2} style={styles.name}>
            {name}
          </AppText>
          <AppText type={TextType.SNORMAL}>:</AppText>
          <AppText type={TextType.SNORMAL} style={styles.value}>
            {value}
          </AppText>
        </View>
      ))}
      {(warning !== '' || action) && (
        <View style={styles.footer}>
          <View style={styles.warning}>
            {warning !== '' && (
              <>
                <LazySVGView source={SvgAssets.circledExclamatory} width={20} height={20} />
                <AppText type={TextType.SNORMAL} style={styles.warningText}>
                  {warning}
                </AppText>
              </>
            )}
          </View>
          {action && (
            <AppButton
              buttonNeutral
              title={action === 'enroll' ? common.enroll : module.unEnroll}
              subject={`${reportee.userFirstName ?? ''} ${reportee.userLastName ?? ''}`.trim()}
              textType={TextType.SEMIBOLD}
              disabled={isDisabled || enrolment.isDisabled}
              showSpinner={isBusy}
              onPress={onPress}
              containerStyle={styles.button}
              testID={`${action}-${reportee.userId}`}
            />
          )}
        </View>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    marginHorizontal: 16,
    marginBottom: 12,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.LIGHTGREY4,
    backgroundColor: Theme.WHITE,
  },
  line: {
    flexDirection: 'row',
    gap: 4,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderColor: Theme.LIGHTGREY4,
  },
  name: { width: '40%' },
  value: { flex: 1 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    padding: 12,
  },
  warning: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  warningText: { flex: 1, color: Theme.WHITEBOARDTEXTCOLOR2 },
  button: { height: 40 },
});
