import { useState } from 'react';
import { fireRefreshEvents } from '../core/events/refreshEvents';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { showFailure } from '../core/showFailure';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from '../ui/AppText';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { noticeIfSlow } from '../ui/dialogs/noticeIfSlow';
import { Touchable } from '../ui/Touchable';
import { askBriefly } from './askBriefly';
import { getSkillDetailsById } from './detail/requests';
import { leaveSkill } from './skillRequests';

interface UnenrolLinkProps {
  skillId: number;
  roleName: string;
  /** Called once the learner is no longer enrolled. */
  onLeft: () => void;
}

/** Asks the server, because the learner may have been unenrolled although the reply got lost. */
async function hasLeft(skillId: number): Promise<boolean> {
  const { skill, isSelfEnrolled } = await getSkillDetailsById(skillId);
  return !skill || !isSelfEnrolled;
}

/** Lets learners leave a skill that they chose themselves. */
export function UnenrolLink({ skillId, roleName, onLeft }: UnenrolLinkProps) {
  const [isBusy, setBusy] = useState(false);
  const { common, module } = CurrentLanguage.Language;
  const leave = async () => {
    setBusy(true);
    const leaving = leaveSkill(skillId, roleName).then(
      () => true,
      // Null if it is unknown.
      () => askBriefly(hasLeft(skillId)).catch(() => null),
    );
    const isOut = await noticeIfSlow(leaving);
    if (isOut !== false) fireRefreshEvents('changedSkills');
    if (!isOut) {
      setBusy(false);
      showFailure(common.alert.somethingWentWrong);
      return;
    }
    onLeft();
  };
  const ask = () =>
    AppAlert.show({
      title: common.confirmationText,
      message: fillTerms(module.alert.unEnrollFromSkill),
      positiveText: common.yesText,
      onPositive: () => void leave(),
      negativeText: common.noText,
    });
  return (
    <Touchable
      disabled={isBusy}
      onPress={ask}
      testID="skill-unenroll"
      style={[styles.link, isBusy && styles.busy]}
    >
      <AppText type={TextType.SMEDIUM} style={styles.text}>
        {fillTerms(module.unEnrollFromtheSkill)}
      </AppText>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  link: { paddingVertical: 4, paddingHorizontal: 8 },
  busy: { opacity: 0.5 },
  text: { color: CurrentTheme.Theme.WHITE, textDecorationLine: 'underline' },
});
