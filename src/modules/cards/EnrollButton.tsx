import { memo } from 'react';
import { LearningPartnerTables } from '../../core/editions/LearningPartnerTables';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { Module } from '../../models/module/Module';
import { AppButton, type AppButtonProps, ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';

const { NOT_ENROLLED, ENROLLING_ON_SERVER, ENROLLING_TO_NEW_SKILL, COMPLETED } =
  LearnerModule.EnrollmentStatus;

interface Look {
  title: string;
  disabled?: boolean;
}

function lookOfLiveModule(module: Module): Look {
  const { module: texts, video } = CurrentLanguage.Language;
  if (module.isDraft()) return { title: texts.scheduled, disabled: true };
  const isRunning =
    (module as LearnerModule).isLiveNow ||
    LiveClassHelper.checkIfCurrentModuleInActiveSessions(module.moduleId);
  if (isRunning || module.isExternalProvider) return { title: texts.learnNow };
  return { title: module.isSessionRecordingAvailable() ? video.watchRecording : texts.viewText };
}

function lookOf(enrollStatus: number, isUdemy: boolean, module: Module | undefined): Look {
  const { module: texts, activity, artifact } = CurrentLanguage.Language;
  switch (enrollStatus) {
    case NOT_ENROLLED:
      return { title: isUdemy ? activity.goToUdemy : texts.enrollNow };
    case ENROLLING_ON_SERVER:
      return { title: isUdemy ? artifact.pleaseWait : texts.enrollingText, disabled: true };
    case ENROLLING_TO_NEW_SKILL:
      return { title: isUdemy ? artifact.pleaseWait : activity.holdOn, disabled: true };
    case COMPLETED: {
      const look = module?.isLiveModule() ? lookOfLiveModule(module) : { title: texts.learnNow };
      return { ...look, disabled: look.disabled || module?.isNotAllowedToOpenModule() };
    }
    default:
      return { title: '' };
  }
}

interface EnrollButtonProps {
  /** One of `LearnerModule.EnrollmentStatus`. */
  enrollStatus: number;
  /** The module's `moocPartnerId`. */
  partnerId: number;
  /** Needed once the learner is enrolled. */
  moduleData?: Module;
  clickMethod?: () => void;
  buttonType?: ButtonTypes;
  textStyle?: AppButtonProps['textStyle'];
  containerStyle?: AppButtonProps['containerStyle'];
}

/** A button that says where the learner stands with a module. The parent decides what a press does. */
export const EnrollButton = memo(function EnrollButton(props: EnrollButtonProps) {
  const { enrollStatus, partnerId, moduleData, clickMethod, textStyle, containerStyle } = props;
  const isUdemy = partnerId === LearningPartnerTables.Partners.UDEMY;
  return (
    <AppButton
      {...lookOf(enrollStatus, isUdemy, moduleData)}
      buttonNeutral
      type={props.buttonType ?? ButtonTypes.SUCCESS}
      textType={TextType.BOLD}
      onPress={() => clickMethod?.()}
      textStyle={textStyle}
      containerStyle={containerStyle}
    />
  );
});
