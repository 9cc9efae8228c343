import { loadable } from '../../shell/loadable';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { moduleEndSteps, type SignatureSheetProps } from './moduleEndSteps';

const Sheet = loadable(async () => (await moduleEndSteps.signature!()).EsignatureModal, { isQuiet: true });

const openAtOnce = (sheet: ModalBoxHandle | null) => sheet?.open();

/** The signing sheet, which opens as soon as it is rendered. */
export const SignatureStepView = (props: Omit<SignatureSheetProps, 'forwardedRef'>) => (
  <Sheet {...props} forwardedRef={openAtOnce} />
);
