import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox } from '../../../ui/dialogs/AppModalBox';
import { BoxButton, boxButtonRow } from '../../../ui/dialogs/BoxButton';
import { AppSVG } from '../../../ui/pictures/AppSVG';
import type { AttendanceReply } from '../ClassroomBatchApi';
import { useResultBox } from './useResultBox';

interface AttendanceMarkedSuccessfullyModalProps {
  showSuccessModal: boolean;
  moduleDetails: AttendanceReply | null;
  onPressClose: () => void;
}

export function AttendanceMarkedSuccessfullyModal(props: AttendanceMarkedSuccessfullyModalProps) {
  const { showSuccessModal, onPressClose } = props;
  const { moduleName, batchName, sessionName } = props.moduleDetails ?? {};
  const box = useResultBox(showSuccessModal);
  const { classroom, common, module } = CurrentLanguage.Language;
  const lines = [
    [fillTerms(classroom.moduleNameLabel), moduleName],
    [fillTerms(classroom.batchNameLabel), batchName],
    ...(sessionName ? [[classroom.sessionName, sessionName]] : []),
  ];
  return (
    <AppModalBox ref={box} backdropColor={CurrentTheme.Theme.BLACK} style={styles.box}>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <AppSVG source={SvgAssets.attendanceSuccess} width={150} height={150} />
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {module.attendanceSuccessfullyMarked}
        </AppText>
        {lines.map(([label, value]) => (
          <View key={label} style={styles.line}>
            <AppText type={TextType.BOLD} style={styles.text}>
              {label}
            </AppText>
            <AppText style={styles.text}>{value}</AppText>
          </View>
        ))}
      </ScrollView>
      <View style={styles.buttons}>
        <BoxButton title={common.closeText} onPress={onPressClose} />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '85%', maxWidth: 480, height: 520, maxHeight: '92%', padding: 20 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  title: { textAlign: 'center', color: Theme.TEXTCOLOR },
  line: { alignSelf: 'stretch' },
  text: { textAlign: 'center', color: Theme.TEXTCOLOR },
  buttons: { ...boxButtonRow, marginTop: 16 },
});
