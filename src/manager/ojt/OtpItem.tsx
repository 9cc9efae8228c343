import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import type { LiveCode } from '../OJTAPIHelper';

/** The code that the learner tells the evaluator. */
export const OtpItem = ({ verificationData: { otp, name, conductedBy } }: { verificationData: LiveCode }) => (
  <View style={styles.row} accessibilityLiveRegion="polite">
    <View style={styles.box}>
      <AppText type={TextType.LBOLD} numberOfLines={1} style={styles.code} testID="otp">
        {String(otp)}
      </AppText>
    </View>
    <View style={styles.texts}>
      <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.text} testID="name">
        {name}
      </AppText>
      {conductedBy ? (
        <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.text} testID="conductedBy">
          {`${CurrentLanguage.Language.ojt.conductedBy} : ${conductedBy}`}
        </AppText>
      ) : null}
    </View>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10 },
  box: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.PRIMARYCOLOR,
  },
  code: { letterSpacing: 3, color: Theme.PRIMARYCOLOR },
  texts: { flex: 1, gap: 2 },
  text: { color: Theme.TEXTCOLOR },
});
