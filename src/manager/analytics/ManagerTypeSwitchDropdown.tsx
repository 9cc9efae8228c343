import type { Ref } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppDropdown } from '../../ui/AppDropdown';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';

interface ManagerOption {
  label: string;
  value: number;
}

interface ManagerTypeSwitchDropdownProps {
  managerTypes: readonly ManagerOption[];
  activeManagerTypeId: number;
  modalRef: Ref<ModalBoxHandle>;
  /** The caller also has to close the list. */
  onChangeManagerType: (option: ManagerOption, index: number) => void;
}

/** A list to choose whose people the figures are about. */
export const ManagerTypeSwitchDropdown = (props: ManagerTypeSwitchDropdownProps) => (
  <AppDropdown
    modalRef={props.modalRef}
    title={CurrentLanguage.Language.peopleAnalytics.viewReporteesTitle}
    titlePlace="top"
    data={props.managerTypes}
    displayValueKey="label"
    idValueKey="value"
    activeId={props.activeManagerTypeId}
    onItemSelect={props.onChangeManagerType}
    modalStyle={{ maxHeight: '70%' }}
  />
);
