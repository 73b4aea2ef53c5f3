export const linkedBankIds = {
  /** Links a bank account. */
  connect: 'linkedBank.connect',
  preview: 'linkedBank.preview',
  /** Reason why the user can't pay: "none", "Pending", "Rejected", "Expired" or "proof". */
  status: (status: string) => `linkedBank.status.${status}`,
  renew: 'linkedBank.renew',
  prove: 'linkedBank.prove',
  joint: (isJoint: boolean) => `linkedBank.joint.${isJoint}`,
  jointPolicy: 'linkedBank.jointPolicy',
  receive: 'linkedBank.receive',
  agree: 'linkedBank.agree',
  confirm: 'linkedBank.confirm',
  pay: 'linkedBank.pay',
  /** The outcome of a payment: "success" or "fail". */
  result: (type: string) => `linkedBank.result.${type}`,
  resultButton: 'linkedBank.resultButton',
};
