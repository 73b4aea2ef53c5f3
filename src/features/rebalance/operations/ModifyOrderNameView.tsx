/*
 * Sheet content with one text field that renames a portfolio. The typed name lives in local state
 * until the user saves; then the request is built and given to sendChange, which gets the desk and
 * the texts for failures.
 */
import { useState } from 'react';
import { type Desk, sendChange } from '@/features/bots';
import { CustomInput } from '@/ui/inputs/CustomInput';
import { SheetContentWrap } from '@/ui/sheets/SheetContentWrap';
import { changeFailureText } from '../edit/changeFailureText';
import { rebalanceEditIds } from '../edit/testIds';
import type { Rebalance } from '../rebalanceBot';

/**
 * Enforced by the field itself while typing; rename doesn't check the length again.
 */
const MOST_CHARACTERS = 14;
const FIELD = { marginTop: 12 };

interface Props {
  bot: Rebalance;
  desk: Desk;
}

/** Lets the user give a portfolio a name. */
export function ModifyOrderNameView({ bot, desk }: Props) {
  const { $st, api, sheet } = desk;
  // Read once, when the sheet opens, so a later update of the bot doesn't overwrite what the user
  // is typing. A bot without a name starts with an empty field.
  const [name, setName] = useState(bot.exchangeSROrder.userOrderName ?? '');
  const rename = () => {
    // An empty name is never sent. The save button is disabled in the same case.
    if (!name) return;
    const change = api.modifySRBotName(name, bot.orderType, bot.id);
    sendChange(change, 'trade_changed_success', desk, { textOf: changeFailureText });
  };
  return (
    <SheetContentWrap
      title={$st('order_name_change')}
      keyboardShouldPersistTaps="handled"
      content={
        <CustomInput
          label={$st('order_name_change_tip')}
          value={name}
          style={FIELD}
          inputProps={{ testID: rebalanceEditIds.name, maxLength: MOST_CHARACTERS }}
          onTextChanged={setName}
        />
      }
      cancelButton={$st('trade_cancel')}
      onCancel={sheet.dismissAll}
      confirmButton={$st('button_save')}
      confirmDisabled={!name}
      onConfirm={rename}
    />
  );
}
