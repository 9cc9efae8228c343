import type { ComponentType, Ref } from 'react';
import { registry } from '../../shell/registry';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { canOpenSurveys } from '../../webapps/openSurveyPage';

export interface SignatureRecord {
  /** Empty until the learner has signed. */
  signedOn?: string | null;
  [field: string]: unknown;
}

export interface SignatureSheetProps {
  forwardedRef: Ref<ModalBoxHandle>;
  eSignDetails: SignatureRecord;
  moduleType: 'SelfPacedModule';
  moduleId: number;
  cancelOnPress: () => void;
  /** The signature has been stored. */
  onSave: () => void;
}

interface SignatureStep {
  /** The record to sign; false when nothing is to be signed. */
  isEsignRequired: (moduleId: number) => Promise<SignatureRecord | false>;
  EsignatureModal: ComponentType<SignatureSheetProps>;
}

interface ModuleEndSteps {
  /** Loaded when a module is completed. Null leaves it out. */
  signature: (() => Promise<SignatureStep>) | null;
  evaluation: () => boolean;
  survey: () => boolean;
}

/**
 * What other features add to the end of a module, in the order in which a learner meets it; the points come
 * after the signature, the rating last. A step whose feature is not built is left out.
 */
export const moduleEndSteps: ModuleEndSteps = {
  signature: () => import('../../profile/moduleSignature'),
  evaluation: () => Boolean(registry.screens().PEOPLE_EVALUATION_WEB_VIEW?.load),
  survey: canOpenSurveys,
};
