// Dormant: no screen uses this yet. Agreed types of actions that no workflow and no reducer takes.

export const ADD_NEW_CHAIN = "ADD_NEW_CHAIN";
export const DISABLE_SMART_CONTRACT = "DISABLE_SMART_CONTRACT";
export const UPDATE_BALANCE_SMART_CONTRACT = "UPDATE_BALANCE_ACCOUNT_SMART_CONTRACT";
export const GET_PRICE_ALL_ASSEST_FAIL = "GET_PRICE_ALL_ASSEST_FAIL";
export const GET_PRICE_ASSEST_FAIL = "GET_PRICE_ASSEST_FAIL";
