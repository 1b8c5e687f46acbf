// Written by scripts/assets/avatars.mjs. Reach it through load.ts: it names 970 pictures.

import p290 from "~/assets/images/avatar/0x_zrx.png";
import p291 from "~/assets/images/avatar/1inch_1inch.png";
import p292 from "~/assets/images/avatar/2key_network_2key.png";
import p293 from "~/assets/images/avatar/88mph_mph.png";
import p300 from "~/assets/images/avatar/aave_aave.png";
import p301 from "~/assets/images/avatar/aavegotchi_ghst.png";
import p294 from "~/assets/images/avatar/abbc_coin_abbc.png";
import p12 from "~/assets/images/avatar/abkhazia.png";
import p269 from "~/assets/images/avatar/ac_milan.png";
import p302 from "~/assets/images/avatar/achain_act.png";
import p304 from "~/assets/images/avatar/add_xyz_plt.png";
import p303 from "~/assets/images/avatar/adex_network_adx.png";
import p956 from "~/assets/images/avatar/aelf_elf.png";
import p305 from "~/assets/images/avatar/aeon_aeon.png";
import p306 from "~/assets/images/avatar/aergo_aergo.png";
import p307 from "~/assets/images/avatar/aeron_arnx.png";
import p308 from "~/assets/images/avatar/aeternity_ae.png";
import p13 from "~/assets/images/avatar/afghanistan.png";
import p309 from "~/assets/images/avatar/agoras_tokens_agrs.png";
import p310 from "~/assets/images/avatar/agrello_delta_dlt.png";
import p311 from "~/assets/images/avatar/aidos_kuneen_adk.png";
import p312 from "~/assets/images/avatar/aion_aion.png";
import p313 from "~/assets/images/avatar/airswap_ast.png";
import p271 from "~/assets/images/avatar/ajax.png";
import p314 from "~/assets/images/avatar/akash_network_akt.png";
import p315 from "~/assets/images/avatar/akropolis_akro.png";
import p14 from "~/assets/images/avatar/aland_islands.png";
import p15 from "~/assets/images/avatar/albania.png";
import p9 from "~/assets/images/avatar/algeria.png";
import p316 from "~/assets/images/avatar/algorand_algo.png";
import p317 from "~/assets/images/avatar/alien_worlds_tlm.png";
import p318 from "~/assets/images/avatar/alitas_alt.png";
import p319 from "~/assets/images/avatar/all_sports_soc.png";
import p320 from "~/assets/images/avatar/allsafe_asafe.png";
import p321 from "~/assets/images/avatar/alpha_finance_lab_alpha.png";
import p16 from "~/assets/images/avatar/american_samoa.png";
import p322 from "~/assets/images/avatar/amp_amp.png";
import p323 from "~/assets/images/avatar/ampleforth_ampl.png";
import p324 from "~/assets/images/avatar/ampleforth_governance_token_forth.png";
import p325 from "~/assets/images/avatar/anchor_protocol_anc.png";
import p17 from "~/assets/images/avatar/andorra.png";
import p18 from "~/assets/images/avatar/angola.png";
import p19 from "~/assets/images/avatar/anguilla.png";
import p326 from "~/assets/images/avatar/ankr_ankr.png";
import p957 from "~/assets/images/avatar/ankreth_aeth.png";
import p20 from "~/assets/images/avatar/antigua_and_barbuda.png";
import p295 from "~/assets/images/avatar/apenft_nft.png";
import p327 from "~/assets/images/avatar/apollo_currency_apl.png";
import p328 from "~/assets/images/avatar/appcoins_appc.png";
import p329 from "~/assets/images/avatar/aragon_ant.png";
import p330 from "~/assets/images/avatar/arbitrum_eth.png";
import p331 from "~/assets/images/avatar/arcblock_abt.png";
import p332 from "~/assets/images/avatar/ardor_ardr.png";
import p21 from "~/assets/images/avatar/argentina.png";
import p333 from "~/assets/images/avatar/ark_ark.png";
import p22 from "~/assets/images/avatar/armenia.png";
import p296 from "~/assets/images/avatar/arpa_chain_arpa.png";
import p272 from "~/assets/images/avatar/arsenal.png";
import p23 from "~/assets/images/avatar/aruba.png";
import p334 from "~/assets/images/avatar/arweave_ar.png";
import p270 from "~/assets/images/avatar/as_roma.png";
import p335 from "~/assets/images/avatar/asch_xas.png";
import p297 from "~/assets/images/avatar/asd_btmx.png";
import p298 from "~/assets/images/avatar/asta_asta.png";
import p337 from "~/assets/images/avatar/atari_token_atri.png";
import p336 from "~/assets/images/avatar/atari_token_atri-1.png";
import p273 from "~/assets/images/avatar/atletico_madrid.png";
import p338 from "~/assets/images/avatar/audius_audio.png";
import p339 from "~/assets/images/avatar/augur_rep.png";
import p340 from "~/assets/images/avatar/aurora_aoa.png";
import p24 from "~/assets/images/avatar/australia.png";
import p25 from "~/assets/images/avatar/austria.png";
import p341 from "~/assets/images/avatar/auto_auto.png";
import p342 from "~/assets/images/avatar/avalanche_avax.png";
import p0 from "~/assets/images/avatar/avatar_1.png";
import p1 from "~/assets/images/avatar/avatar_2.png";
import p2 from "~/assets/images/avatar/avatar_3.png";
import p3 from "~/assets/images/avatar/avatar_4.png";
import p4 from "~/assets/images/avatar/avatar_5.png";
import p5 from "~/assets/images/avatar/avatar_6.png";
import p6 from "~/assets/images/avatar/avatar_7.png";
import p7 from "~/assets/images/avatar/avatar_8.png";
import p8 from "~/assets/images/avatar/avatar_9.png";
import p299 from "~/assets/images/avatar/axel_axel.png";
import p343 from "~/assets/images/avatar/axie_infinity_axs.png";
import p26 from "~/assets/images/avatar/azerbaijan.png";
import p27 from "~/assets/images/avatar/azores_islands.png";
import p28 from "~/assets/images/avatar/bahamas.png";
import p29 from "~/assets/images/avatar/bahrain.png";
import p348 from "~/assets/images/avatar/bakerytoken_bake.png";
import p349 from "~/assets/images/avatar/balancer_bal.png";
import p30 from "~/assets/images/avatar/balearic_islands.png";
import p350 from "~/assets/images/avatar/bancor_bnt.png";
import p351 from "~/assets/images/avatar/band_protocol_band.png";
import p31 from "~/assets/images/avatar/bangladesh.png";
import p352 from "~/assets/images/avatar/bankera_bnk.png";
import p32 from "~/assets/images/avatar/barbados.png";
import p274 from "~/assets/images/avatar/barcelona.png";
import p353 from "~/assets/images/avatar/barnbridge_bond.png";
import p354 from "~/assets/images/avatar/basic_attention_token_bat.png";
import p344 from "~/assets/images/avatar/basic_basic.png";
import p33 from "~/assets/images/avatar/basque_country.png";
import p275 from "~/assets/images/avatar/bayern_munchen.png";
import p355 from "~/assets/images/avatar/beam_beam.png";
import p356 from "~/assets/images/avatar/beefy.finance_bifi.png";
import p357 from "~/assets/images/avatar/belacoin_bela.png";
import p34 from "~/assets/images/avatar/belarus.png";
import p35 from "~/assets/images/avatar/belgium.png";
import p36 from "~/assets/images/avatar/belize.png";
import p358 from "~/assets/images/avatar/belt_finance_belt.png";
import p37 from "~/assets/images/avatar/benin.png";
import p38 from "~/assets/images/avatar/bermuda.png";
import p39 from "~/assets/images/avatar/bhutan.png";
import p359 from "~/assets/images/avatar/bibox_token_bix.png";
import p360 from "~/assets/images/avatar/binance_coin_bnb.png";
import p361 from "~/assets/images/avatar/binance_usd_busd.png";
import p366 from "~/assets/images/avatar/bitcoin_bep2_btcb.png";
import p365 from "~/assets/images/avatar/bitcoin_btc.png";
import p368 from "~/assets/images/avatar/bitcoin_cash_abc_bcha.png";
import p367 from "~/assets/images/avatar/bitcoin_cash_bch.png";
import p369 from "~/assets/images/avatar/bitcoin_diamond_bcd.png";
import p370 from "~/assets/images/avatar/bitcoin_gold_btg.png";
import p371 from "~/assets/images/avatar/bitcoin_plus_xbc.png";
import p372 from "~/assets/images/avatar/bitcoin_private_btcp.png";
import p374 from "~/assets/images/avatar/bitcoin_standard_hashrate_token_btcst.png";
import p373 from "~/assets/images/avatar/bitcoin_sv_bsv.png";
import p375 from "~/assets/images/avatar/bitcoinz_btcz.png";
import p376 from "~/assets/images/avatar/bitcore_btx.png";
import p377 from "~/assets/images/avatar/bitforex_token_bf.png";
import p362 from "~/assets/images/avatar/bitmart_token_bmx.png";
import p378 from "~/assets/images/avatar/bitpanda_ecosystem_token_best.png";
import p379 from "~/assets/images/avatar/bitsend_bsd.png";
import p363 from "~/assets/images/avatar/bitshares_bts.png";
import p364 from "~/assets/images/avatar/bittorrent_btt.png";
import p380 from "~/assets/images/avatar/blackmoon_bmc.png";
import p381 from "~/assets/images/avatar/blocknet_block.png";
import p382 from "~/assets/images/avatar/blockstamp_bst.png";
import p383 from "~/assets/images/avatar/blocktix_tix.png";
import p345 from "~/assets/images/avatar/blockv_vee.png";
import p384 from "~/assets/images/avatar/bluzelle_blz.png";
import p40 from "~/assets/images/avatar/bolivia.png";
import p41 from "~/assets/images/avatar/bonaire.png";
import p385 from "~/assets/images/avatar/bonfida_fida.png";
import p346 from "~/assets/images/avatar/bora_bora.png";
import p386 from "~/assets/images/avatar/boscoin_bos.png";
import p42 from "~/assets/images/avatar/bosnia_and_herzegovina.png";
import p43 from "~/assets/images/avatar/botswana.png";
import p387 from "~/assets/images/avatar/bottos_bto.png";
import p959 from "~/assets/images/avatar/botxcoin_botx.png";
import p388 from "~/assets/images/avatar/bounce_token_auction.png";
import p389 from "~/assets/images/avatar/bounty0x_bnty.png";
import p44 from "~/assets/images/avatar/brazil.png";
import p45 from "~/assets/images/avatar/british_columbia.png";
import p46 from "~/assets/images/avatar/british_indian_ocean_territory.png";
import p47 from "~/assets/images/avatar/british_virgin_islands.png";
import p48 from "~/assets/images/avatar/brunei.png";
import p347 from "~/assets/images/avatar/btu_protocol_btu.png";
import p49 from "~/assets/images/avatar/bulgaria.png";
import p390 from "~/assets/images/avatar/burger_swap_burger.png";
import p50 from "~/assets/images/avatar/burkina_faso.png";
import p391 from "~/assets/images/avatar/burst_burst.png";
import p51 from "~/assets/images/avatar/burundi.png";
import p392 from "~/assets/images/avatar/bytecoin_bcn.png";
import p393 from "~/assets/images/avatar/bytom_btm.png";
import p958 from "~/assets/images/avatar/bzx_protocol_bzrx.png";
import p52 from "~/assets/images/avatar/cambodia.png";
import p53 from "~/assets/images/avatar/cameroon.png";
import p54 from "~/assets/images/avatar/canada.png";
import p55 from "~/assets/images/avatar/canary_islands.png";
import p56 from "~/assets/images/avatar/cape_verde.png";
import p395 from "~/assets/images/avatar/cardano_ada.png";
import p396 from "~/assets/images/avatar/cargox_cxo.png";
import p397 from "~/assets/images/avatar/carry_cre.png";
import p398 from "~/assets/images/avatar/cartesi_ctsi.png";
import p399 from "~/assets/images/avatar/casper_cspr.png";
import p57 from "~/assets/images/avatar/cayman_islands.png";
import p400 from "~/assets/images/avatar/celer_network_celr.png";
import p401 from "~/assets/images/avatar/celo_celo.png";
import p402 from "~/assets/images/avatar/celo_dollar_cusd.png";
import p403 from "~/assets/images/avatar/celsius_cel.png";
import p58 from "~/assets/images/avatar/central_african_republic.png";
import p404 from "~/assets/images/avatar/centrality_cennz.png";
import p405 from "~/assets/images/avatar/certik_ctk.png";
import p59 from "~/assets/images/avatar/ceuta.png";
import p60 from "~/assets/images/avatar/chad.png";
import p406 from "~/assets/images/avatar/chainlink_link.png";
import p407 from "~/assets/images/avatar/chainx_pcx.png";
import p408 from "~/assets/images/avatar/chatcoin_chat.png";
import p276 from "~/assets/images/avatar/chelsea.png";
import p61 from "~/assets/images/avatar/chile.png";
import p409 from "~/assets/images/avatar/chiliz_chz.png";
import p410 from "~/assets/images/avatar/chimpion_bnana.png";
import p62 from "~/assets/images/avatar/china.png";
import p411 from "~/assets/images/avatar/chromia_chr.png";
import p412 from "~/assets/images/avatar/cindicator_cnd.png";
import p413 from "~/assets/images/avatar/civic_cvc.png";
import p414 from "~/assets/images/avatar/clams_clam.png";
import p415 from "~/assets/images/avatar/cloakcoin_cloak.png";
import p416 from "~/assets/images/avatar/cloudcoin_cce.png";
import p417 from "~/assets/images/avatar/cobinhood_cob.png";
import p63 from "~/assets/images/avatar/cocos_island.png";
import p418 from "~/assets/images/avatar/coinex_token_cet.png";
import p419 from "~/assets/images/avatar/coinmetro_token_xcm.png";
import p64 from "~/assets/images/avatar/colombia.png";
import p420 from "~/assets/images/avatar/colossusxt_colx.png";
import p421 from "~/assets/images/avatar/commercium_cmm.png";
import p65 from "~/assets/images/avatar/comoros.png";
import p422 from "~/assets/images/avatar/compound_comp.png";
import p423 from "~/assets/images/avatar/compound_dai_cdai.png";
import p424 from "~/assets/images/avatar/compound_ether_ceth.png";
import p425 from "~/assets/images/avatar/compound_usd_coin_cusdc.png";
import p426 from "~/assets/images/avatar/compound_usdt_cusdt.png";
import p427 from "~/assets/images/avatar/conflux_network_cfx.png";
import p428 from "~/assets/images/avatar/constellation_dag.png";
import p66 from "~/assets/images/avatar/cook_islands.png";
import p67 from "~/assets/images/avatar/corsica.png";
import p429 from "~/assets/images/avatar/cortex_ctxc.png";
import p430 from "~/assets/images/avatar/cosmos_atom.png";
import p68 from "~/assets/images/avatar/costa_rica.png";
import p394 from "~/assets/images/avatar/coti_coti.png";
import p431 from "~/assets/images/avatar/counos_x_ccxx.png";
import p432 from "~/assets/images/avatar/counterparty_xcp.png";
import p433 from "~/assets/images/avatar/cream_finance_cream.png";
import p434 from "~/assets/images/avatar/creditcoin_ctc.png";
import p435 from "~/assets/images/avatar/credits_cs.png";
import p69 from "~/assets/images/avatar/croatia.png";
import p436 from "~/assets/images/avatar/crown_crw.png";
import p437 from "~/assets/images/avatar/crpt_crpt.png";
import p438 from "~/assets/images/avatar/crust_network_cru.png";
import p439 from "~/assets/images/avatar/cryptaldash_crd.png";
import p440 from "~/assets/images/avatar/crypto.com_coin_cro.png";
import p70 from "~/assets/images/avatar/cuba.png";
import p441 from "~/assets/images/avatar/cube_cube.png";
import p71 from "~/assets/images/avatar/curacao.png";
import p442 from "~/assets/images/avatar/curve_dao_token_crv.png";
import p443 from "~/assets/images/avatar/cybermiles_cmt.png";
import p444 from "~/assets/images/avatar/cybervein_cvt.png";
import p72 from "~/assets/images/avatar/cyprus.png";
import p73 from "~/assets/images/avatar/czech_republic.png";
import p448 from "~/assets/images/avatar/dai_dai.png";
import p445 from "~/assets/images/avatar/dao_maker_dao.png";
import p449 from "~/assets/images/avatar/dash_dash.png";
import p450 from "~/assets/images/avatar/datum_dat.png";
import p451 from "~/assets/images/avatar/dawn_protocol_dawn.png";
import p453 from "~/assets/images/avatar/decentraland_mana.png";
import p454 from "~/assets/images/avatar/decred_dcr.png";
import p455 from "~/assets/images/avatar/deepbrain_chain_dbc.png";
import p452 from "~/assets/images/avatar/defichain_dfi.png";
import p456 from "~/assets/images/avatar/dego_finance_dego.png";
import p74 from "~/assets/images/avatar/democratic_republic_of_congo.png";
import p75 from "~/assets/images/avatar/denmark.png";
import p457 from "~/assets/images/avatar/dent_dent.png";
import p458 from "~/assets/images/avatar/dentacoin_dcn.png";
import p459 from "~/assets/images/avatar/derivadao_ddx.png";
import p460 from "~/assets/images/avatar/dether_dth.png";
import p446 from "~/assets/images/avatar/dia_dia.png";
import p461 from "~/assets/images/avatar/digibyte_dgb.png";
import p462 from "~/assets/images/avatar/digital_reserve_currency_drc.png";
import p463 from "~/assets/images/avatar/digitalbits_xdb.png";
import p464 from "~/assets/images/avatar/digitalnote_xdn.png";
import p465 from "~/assets/images/avatar/digixdao_dgd.png";
import p960 from "~/assets/images/avatar/district0x_dnt.png";
import p466 from "~/assets/images/avatar/divi_divi.png";
import p76 from "~/assets/images/avatar/djibouti.png";
import p467 from "~/assets/images/avatar/dmarket_dmt.png";
import p468 from "~/assets/images/avatar/dock_dock.png";
import p469 from "~/assets/images/avatar/doctors_coin_drs.png";
import p447 from "~/assets/images/avatar/dodo_dodo.png";
import p470 from "~/assets/images/avatar/dogecoin_doge.png";
import p77 from "~/assets/images/avatar/dominica.png";
import p78 from "~/assets/images/avatar/dominican_republic.png";
import p471 from "~/assets/images/avatar/dragon_coins_drg.png";
import p472 from "~/assets/images/avatar/dusk_network_dusk.png";
import p473 from "~/assets/images/avatar/dvision_network_dvi.png";
import p10 from "~/assets/images/avatar/east_timor.png";
import p476 from "~/assets/images/avatar/eboostcoin_ebst.png";
import p79 from "~/assets/images/avatar/ecuador.png";
import p477 from "~/assets/images/avatar/edgeless_edg.png";
import p478 from "~/assets/images/avatar/educare_ekt.png";
import p474 from "~/assets/images/avatar/efforce_wozx.png";
import p479 from "~/assets/images/avatar/egoras_egr.png";
import p480 from "~/assets/images/avatar/egretia_egt.png";
import p80 from "~/assets/images/avatar/egypt.png";
import p481 from "~/assets/images/avatar/einsteinium_emc2.png";
import p81 from "~/assets/images/avatar/el_salvador.png";
import p482 from "~/assets/images/avatar/elastos_ela.png";
import p483 from "~/assets/images/avatar/electra_eca.png";
import p484 from "~/assets/images/avatar/electroneum_etn.png";
import p485 from "~/assets/images/avatar/elitium_eum.png";
import p486 from "~/assets/images/avatar/ellaism_ella.png";
import p487 from "~/assets/images/avatar/elrond_egld.png";
import p488 from "~/assets/images/avatar/emercoin_emc.png";
import p489 from "~/assets/images/avatar/empty_set_dollar_esd.png";
import p490 from "~/assets/images/avatar/energi_nrg.png";
import p491 from "~/assets/images/avatar/energy_web_token_ewt.png";
import p82 from "~/assets/images/avatar/england.png";
import p492 from "~/assets/images/avatar/enigma_eng.png";
import p493 from "~/assets/images/avatar/enjin_coin_enj.png";
import p494 from "~/assets/images/avatar/enzyme_mln.png";
import p475 from "~/assets/images/avatar/eos_eos.png";
import p83 from "~/assets/images/avatar/equatorial_guinea.png";
import p495 from "~/assets/images/avatar/ergo_erg.png";
import p84 from "~/assets/images/avatar/eritrea.png";
import p496 from "~/assets/images/avatar/esbc_esbc.png";
import p85 from "~/assets/images/avatar/estonia.png";
import p497 from "~/assets/images/avatar/ether_zero_etz.png";
import p499 from "~/assets/images/avatar/ethereum_classic_etc.png";
import p498 from "~/assets/images/avatar/ethereum_eth.png";
import p500 from "~/assets/images/avatar/ethernity_chain_ern.png";
import p501 from "~/assets/images/avatar/etherparty_fuel.png";
import p86 from "~/assets/images/avatar/ethiopia.png";
import p87 from "~/assets/images/avatar/european_union.png";
import p502 from "~/assets/images/avatar/everipedia_iq.png";
import p277 from "~/assets/images/avatar/eveton.png";
import p503 from "~/assets/images/avatar/exchange_union_xuc.png";
import p504 from "~/assets/images/avatar/expanse_exp.png";
import p509 from "~/assets/images/avatar/faceter_face.png";
import p510 from "~/assets/images/avatar/factom_fct.png";
import p88 from "~/assets/images/avatar/falkland_islands.png";
import p512 from "~/assets/images/avatar/fantom_ftm.png";
import p511 from "~/assets/images/avatar/fantom_ftm-1.png";
import p89 from "~/assets/images/avatar/faroe_islands.png";
import p505 from "~/assets/images/avatar/fc_barcelona_fan_token_bara.png";
import p513 from "~/assets/images/avatar/feathercoin_ftc.png";
import p514 from "~/assets/images/avatar/fei_protocol_fei.png";
import p515 from "~/assets/images/avatar/fetch.ai_fet.png";
import p90 from "~/assets/images/avatar/fiji.png";
import p516 from "~/assets/images/avatar/filecoin_fil.png";
import p91 from "~/assets/images/avatar/finland.png";
import p506 from "~/assets/images/avatar/fio_protocol_fio.png";
import p517 from "~/assets/images/avatar/firo_firo.png";
import p518 from "~/assets/images/avatar/flamingo_flm.png";
import p519 from "~/assets/images/avatar/flow_flow.png";
import p92 from "~/assets/images/avatar/france.png";
import p520 from "~/assets/images/avatar/frax_frax.png";
import p521 from "~/assets/images/avatar/frax_share_fxs.png";
import p93 from "~/assets/images/avatar/french_polynesia.png";
import p507 from "~/assets/images/avatar/ftx_token_ftt.png";
import p522 from "~/assets/images/avatar/fujicoin_fjc.png";
import p523 from "~/assets/images/avatar/function_x_fx.png";
import p508 from "~/assets/images/avatar/funtoken_fun.png";
import p524 from "~/assets/images/avatar/fusion_fsn.png";
import p94 from "~/assets/images/avatar/gabon.png";
import p525 from "~/assets/images/avatar/gala_gala.png";
import p95 from "~/assets/images/avatar/galapagos_islands.png";
import p526 from "~/assets/images/avatar/galatasaray_fan_token_gal.png";
import p96 from "~/assets/images/avatar/gambia.png";
import p527 from "~/assets/images/avatar/gamecredits_game.png";
import p528 from "~/assets/images/avatar/gas_gas.png";
import p529 from "~/assets/images/avatar/gatetoken_gt.png";
import p530 from "~/assets/images/avatar/gemini_dollar_gusd.png";
import p531 from "~/assets/images/avatar/genesis_vision_gvt.png";
import p97 from "~/assets/images/avatar/georgia.png";
import p98 from "~/assets/images/avatar/germany.png";
import p278 from "~/assets/images/avatar/germanyborussia_dortmund.png";
import p99 from "~/assets/images/avatar/ghana.png";
import p100 from "~/assets/images/avatar/gibraltar.png";
import p532 from "~/assets/images/avatar/gincoin_gin.png";
import p533 from "~/assets/images/avatar/gitcoin_gtc.png";
import p534 from "~/assets/images/avatar/global_social_chain_gsc.png";
import p535 from "~/assets/images/avatar/gnosis_gno.png";
import p536 from "~/assets/images/avatar/gobyte_gbx.png";
import p537 from "~/assets/images/avatar/golem_glm.png";
import p538 from "~/assets/images/avatar/golos_blockchain_gls.png";
import p101 from "~/assets/images/avatar/greece.png";
import p102 from "~/assets/images/avatar/greenland.png";
import p103 from "~/assets/images/avatar/grenada.png";
import p539 from "~/assets/images/avatar/gridcoin_grc.png";
import p540 from "~/assets/images/avatar/grin_grin.png";
import p541 from "~/assets/images/avatar/groestlcoin_grs.png";
import p104 from "~/assets/images/avatar/guam.png";
import p105 from "~/assets/images/avatar/guatemala.png";
import p106 from "~/assets/images/avatar/guernsey.png";
import p108 from "~/assets/images/avatar/guinea.png";
import p107 from "~/assets/images/avatar/guinea_bissau.png";
import p542 from "~/assets/images/avatar/gulden_nlg.png";
import p109 from "~/assets/images/avatar/guyana.png";
import p543 from "~/assets/images/avatar/gxchain_gxc.png";
import p546 from "~/assets/images/avatar/hacken_token_hai.png";
import p110 from "~/assets/images/avatar/haiti.png";
import p547 from "~/assets/images/avatar/handshake_hns.png";
import p548 from "~/assets/images/avatar/harmony_one.png";
import p549 from "~/assets/images/avatar/hathor_htr.png";
import p550 from "~/assets/images/avatar/haven_protocol_xhv.png";
import p111 from "~/assets/images/avatar/hawaii.png";
import p551 from "~/assets/images/avatar/hedera_hashgraph_hbar.png";
import p552 from "~/assets/images/avatar/hedgetrade_hedg.png";
import p553 from "~/assets/images/avatar/helium_hnt.png";
import p544 from "~/assets/images/avatar/hex_hex.png";
import p554 from "~/assets/images/avatar/hifi_finance_mft.png";
import p555 from "~/assets/images/avatar/high_performance_blockchain_hpp.png";
import p556 from "~/assets/images/avatar/hive_hive.png";
import p557 from "~/assets/images/avatar/hkka_finance_hakka.png";
import p558 from "~/assets/images/avatar/hoge_finance_hoge.png";
import p559 from "~/assets/images/avatar/holo_hot.png";
import p112 from "~/assets/images/avatar/honduras.png";
import p113 from "~/assets/images/avatar/hong_kong.png";
import p560 from "~/assets/images/avatar/horizen_zen.png";
import p561 from "~/assets/images/avatar/html_coin_html.png";
import p562 from "~/assets/images/avatar/humanscape_hum.png";
import p114 from "~/assets/images/avatar/hungary.png";
import p563 from "~/assets/images/avatar/huobi_btc_hbtc.png";
import p564 from "~/assets/images/avatar/huobi_token_ht.png";
import p545 from "~/assets/images/avatar/husd_husd.png";
import p565 from "~/assets/images/avatar/hush_hush.png";
import p566 from "~/assets/images/avatar/hxro_hxro.png";
import p568 from "~/assets/images/avatar/hydro_hydro.png";
import p569 from "~/assets/images/avatar/hypercash_hc.png";
import p115 from "~/assets/images/avatar/iceland.png";
import p570 from "~/assets/images/avatar/icon_icx.png";
import p575 from "~/assets/images/avatar/idex_idex.png";
import p961 from "~/assets/images/avatar/iexec_rlc_rlc.png";
import p576 from "~/assets/images/avatar/ignis_ignis.png";
import p116 from "~/assets/images/avatar/india.png";
import p117 from "~/assets/images/avatar/indonesia.png";
import p577 from "~/assets/images/avatar/injective_protocol_inj.png";
import p578 from "~/assets/images/avatar/ink_ink.png";
import p571 from "~/assets/images/avatar/ino_coin_ino.png";
import p579 from "~/assets/images/avatar/insight_chain_inb.png";
import p279 from "~/assets/images/avatar/internazionale_milano.png";
import p580 from "~/assets/images/avatar/internet_computer_icp.png";
import p581 from "~/assets/images/avatar/internet_of_people_iop.png";
import p582 from "~/assets/images/avatar/invictus_hyperion_fund_ihf.png";
import p584 from "~/assets/images/avatar/ion_ion.png";
import p572 from "~/assets/images/avatar/iost_iost.png";
import p585 from "~/assets/images/avatar/iot_chain_itc.png";
import p573 from "~/assets/images/avatar/iota_miota.png";
import p583 from "~/assets/images/avatar/iotex_iotx.png";
import p586 from "~/assets/images/avatar/iqeon_iqn.png";
import p118 from "~/assets/images/avatar/iran.png";
import p119 from "~/assets/images/avatar/iraq.png";
import p120 from "~/assets/images/avatar/ireland.png";
import p574 from "~/assets/images/avatar/irisnet_iris.png";
import p121 from "~/assets/images/avatar/isle_of_man.png";
import p122 from "~/assets/images/avatar/israel.png";
import p123 from "~/assets/images/avatar/italy.png";
import p124 from "~/assets/images/avatar/ivory_coast.png";
import p125 from "~/assets/images/avatar/jamaica.png";
import p126 from "~/assets/images/avatar/japan.png";
import p127 from "~/assets/images/avatar/jersey.png";
import p128 from "~/assets/images/avatar/jordan.png";
import p587 from "~/assets/images/avatar/just_jst.png";
import p280 from "~/assets/images/avatar/juventus.png";
import p591 from "~/assets/images/avatar/kambria_kat.png";
import p593 from "~/assets/images/avatar/kanadecoin_kndc.png";
import p592 from "~/assets/images/avatar/kanadecoin_kndc-1.png";
import p594 from "~/assets/images/avatar/karbo_krb.png";
import p595 from "~/assets/images/avatar/kardiachain_kai.png";
import p588 from "~/assets/images/avatar/karma_karma.png";
import p596 from "~/assets/images/avatar/kava.io_kava.png";
import p129 from "~/assets/images/avatar/kazakhstan.png";
import p597 from "~/assets/images/avatar/keep_network_keep.png";
import p130 from "~/assets/images/avatar/kenya.png";
import p598 from "~/assets/images/avatar/kin_kin.png";
import p131 from "~/assets/images/avatar/kiribati.png";
import p589 from "~/assets/images/avatar/klayswap_protocol_ksp.png";
import p599 from "~/assets/images/avatar/klaytn_klay.png";
import p600 from "~/assets/images/avatar/kleros_pnk.png";
import p601 from "~/assets/images/avatar/klever_klv.png";
import p590 from "~/assets/images/avatar/kok_kok.png";
import p602 from "~/assets/images/avatar/komodo_kmd.png";
import p132 from "~/assets/images/avatar/kosovo.png";
import p603 from "~/assets/images/avatar/kucoin_token_kcs.png";
import p604 from "~/assets/images/avatar/kusama_ksm.png";
import p133 from "~/assets/images/avatar/kuwait.png";
import p605 from "~/assets/images/avatar/kyber_network_crystal_legacy_knc.png";
import p134 from "~/assets/images/avatar/kyrgyzstan.png";
import p607 from "~/assets/images/avatar/lamden_tau.png";
import p135 from "~/assets/images/avatar/laos.png";
import p608 from "~/assets/images/avatar/largo_coin_lrg.png";
import p609 from "~/assets/images/avatar/latoken_la.png";
import p136 from "~/assets/images/avatar/latvia.png";
import p137 from "~/assets/images/avatar/lebanon.png";
import p281 from "~/assets/images/avatar/leicester_city.png";
import p138 from "~/assets/images/avatar/lesotho.png";
import p139 from "~/assets/images/avatar/liberia.png";
import p610 from "~/assets/images/avatar/library_credit_lbc.png";
import p140 from "~/assets/images/avatar/libya.png";
import p611 from "~/assets/images/avatar/lido_dao_token_ldo.png";
import p141 from "~/assets/images/avatar/liechtenstein.png";
import p612 from "~/assets/images/avatar/likecoin_like.png";
import p613 from "~/assets/images/avatar/linear_lina.png";
import p614 from "~/assets/images/avatar/liquity_lqty.png";
import p615 from "~/assets/images/avatar/liquity_usd_lusd.png";
import p616 from "~/assets/images/avatar/lisk_lsk.png";
import p617 from "~/assets/images/avatar/litecoin_ltc.png";
import p142 from "~/assets/images/avatar/lithuania.png";
import p618 from "~/assets/images/avatar/livepeer_lpt.png";
import p282 from "~/assets/images/avatar/liverpool.png";
import p619 from "~/assets/images/avatar/loom_network_loom.png";
import p620 from "~/assets/images/avatar/loopring_lrc.png";
import p606 from "~/assets/images/avatar/lto_network_lto.png";
import p621 from "~/assets/images/avatar/lunyr_lun.png";
import p143 from "~/assets/images/avatar/luxembourg.png";
import p622 from "~/assets/images/avatar/lykke_lkk.png";
import p623 from "~/assets/images/avatar/lympo_lym.png";
import p144 from "~/assets/images/avatar/macao.png";
import p145 from "~/assets/images/avatar/madagascar.png";
import p146 from "~/assets/images/avatar/madeira.png";
import p630 from "~/assets/images/avatar/maidsafecoin_maid.png";
import p631 from "~/assets/images/avatar/maker_mkr.png";
import p147 from "~/assets/images/avatar/malawi.png";
import p148 from "~/assets/images/avatar/malaysia.png";
import p149 from "~/assets/images/avatar/maldives.png";
import p150 from "~/assets/images/avatar/mali.png";
import p151 from "~/assets/images/avatar/malta.png";
import p283 from "~/assets/images/avatar/manchester_city.png";
import p284 from "~/assets/images/avatar/manchester_united.png";
import p624 from "~/assets/images/avatar/mantra_dao_om.png";
import p632 from "~/assets/images/avatar/marlin_pond.png";
import p152 from "~/assets/images/avatar/marshall_island.png";
import p153 from "~/assets/images/avatar/martinique.png";
import p633 from "~/assets/images/avatar/masari_msr.png";
import p634 from "~/assets/images/avatar/mask_network_mask.png";
import p635 from "~/assets/images/avatar/massnet_mass.png";
import p625 from "~/assets/images/avatar/math_math.png";
import p154 from "~/assets/images/avatar/mauritania.png";
import p155 from "~/assets/images/avatar/mauritius.png";
import p626 from "~/assets/images/avatar/mco_mco.png";
import p636 from "~/assets/images/avatar/mdex_mdx.png";
import p637 from "~/assets/images/avatar/medibloc_med.png";
import p638 from "~/assets/images/avatar/medishares_mds.png";
import p639 from "~/assets/images/avatar/meetone_meetone.png";
import p156 from "~/assets/images/avatar/melilla.png";
import p640 from "~/assets/images/avatar/metadium_meta.png";
import p641 from "~/assets/images/avatar/metal_mtl.png";
import p642 from "~/assets/images/avatar/metaverse_etp.png";
import p643 from "~/assets/images/avatar/metronome_met.png";
import p157 from "~/assets/images/avatar/mexico.png";
import p158 from "~/assets/images/avatar/micronesia.png";
import p644 from "~/assets/images/avatar/mil.k_mlk.png";
import p645 from "~/assets/images/avatar/mimblewimblecoin_mwc.png";
import p646 from "~/assets/images/avatar/mina_mina.png";
import p647 from "~/assets/images/avatar/mirror_protocol_mir.png";
import p648 from "~/assets/images/avatar/mirrored_apple_maapl.png";
import p649 from "~/assets/images/avatar/mithril_mith.png";
import p650 from "~/assets/images/avatar/mixin_xin.png";
import p651 from "~/assets/images/avatar/moac_moac.png";
import p652 from "~/assets/images/avatar/moeda_loyalty_points_mda.png";
import p159 from "~/assets/images/avatar/moldova.png";
import p653 from "~/assets/images/avatar/molecular_future_mof.png";
import p160 from "~/assets/images/avatar/monaco.png";
import p654 from "~/assets/images/avatar/monacoin_mona.png";
import p655 from "~/assets/images/avatar/monero_xmr.png";
import p656 from "~/assets/images/avatar/monetha_mth.png";
import p161 from "~/assets/images/avatar/mongolia.png";
import p657 from "~/assets/images/avatar/monnos_mns.png";
import p658 from "~/assets/images/avatar/monolith_tkn.png";
import p162 from "~/assets/images/avatar/montenegro.png";
import p163 from "~/assets/images/avatar/montserrat.png";
import p164 from "~/assets/images/avatar/morocco.png";
import p659 from "~/assets/images/avatar/moviebloc_mbl.png";
import p165 from "~/assets/images/avatar/mozambique.png";
import p627 from "~/assets/images/avatar/mvl_mvl.png";
import p628 from "~/assets/images/avatar/mx_token_mx.png";
import p629 from "~/assets/images/avatar/mxc_mxc.png";
import p166 from "~/assets/images/avatar/myanmar.png";
import p660 from "~/assets/images/avatar/myneighboralice_alice.png";
import p661 from "~/assets/images/avatar/myriad_xmy.png";
import p662 from "~/assets/images/avatar/mysterium_myst.png";
import p669 from "~/assets/images/avatar/naga_ngc.png";
import p670 from "~/assets/images/avatar/namecoin_nmc.png";
import p167 from "~/assets/images/avatar/namibia.png";
import p671 from "~/assets/images/avatar/nano_nano.png";
import p168 from "~/assets/images/avatar/nato.png";
import p169 from "~/assets/images/avatar/nauru.png";
import p672 from "~/assets/images/avatar/nav_coin_nav.png";
import p663 from "~/assets/images/avatar/near_protocol_near.png";
import p673 from "~/assets/images/avatar/neblio_nebl.png";
import p674 from "~/assets/images/avatar/nebulas_token_nas.png";
import p664 from "~/assets/images/avatar/nem_xem.png";
import p675 from "~/assets/images/avatar/neo_neo.png";
import p170 from "~/assets/images/avatar/nepal.png";
import p676 from "~/assets/images/avatar/nervos_network_ckb.png";
import p677 from "~/assets/images/avatar/nest_protocol_nest.png";
import p171 from "~/assets/images/avatar/netherlands.png";
import p678 from "~/assets/images/avatar/neumark_neu.png";
import p679 from "~/assets/images/avatar/neutrino_usd_usdn.png";
import p172 from "~/assets/images/avatar/new_zealand.png";
import p681 from "~/assets/images/avatar/newscrypto_nwc.png";
import p682 from "~/assets/images/avatar/newton_new.png";
import p680 from "~/assets/images/avatar/newyork_exchange_nye.png";
import p683 from "~/assets/images/avatar/nexo_nexo.png";
import p665 from "~/assets/images/avatar/nftx_nftx.png";
import p173 from "~/assets/images/avatar/nicaragua.png";
import p174 from "~/assets/images/avatar/niger.png";
import p175 from "~/assets/images/avatar/nigeria.png";
import p684 from "~/assets/images/avatar/nimiq_nim.png";
import p176 from "~/assets/images/avatar/niue.png";
import p666 from "~/assets/images/avatar/nkn_nkn.png";
import p685 from "~/assets/images/avatar/nolimitcoin_nlc2.png";
import p177 from "~/assets/images/avatar/norfolk_island.png";
import p178 from "~/assets/images/avatar/north_korea.png";
import p179 from "~/assets/images/avatar/northern_cyprus.png";
import p180 from "~/assets/images/avatar/northern_marianas_islands.png";
import p181 from "~/assets/images/avatar/norway.png";
import p687 from "~/assets/images/avatar/nucleus_vision_ncash.png";
import p686 from "~/assets/images/avatar/nucypher_nu.png";
import p667 from "~/assets/images/avatar/nuls_nuls.png";
import p688 from "~/assets/images/avatar/numeraire_nmr.png";
import p668 from "~/assets/images/avatar/nxm_nxm.png";
import p689 from "~/assets/images/avatar/nxt_nxt.png";
import p692 from "~/assets/images/avatar/oasis_network_rose.png";
import p693 from "~/assets/images/avatar/oax_oax.png";
import p694 from "~/assets/images/avatar/ocean_protocol_ocean.png";
import p695 from "~/assets/images/avatar/odem_ode.png";
import p690 from "~/assets/images/avatar/okb_okb.png";
import p696 from "~/assets/images/avatar/okcash_ok.png";
import p182 from "~/assets/images/avatar/oman.png";
import p691 from "~/assets/images/avatar/omg_network_omg.png";
import p697 from "~/assets/images/avatar/omni_omni.png";
import p698 from "~/assets/images/avatar/ongsocial_ong.png";
import p700 from "~/assets/images/avatar/ontology_gas_ong.png";
import p699 from "~/assets/images/avatar/ontology_ont.png";
import p701 from "~/assets/images/avatar/optimism_op.png";
import p702 from "~/assets/images/avatar/orbit_chain_orc.png";
import p703 from "~/assets/images/avatar/orbs_orbs.png";
import p704 from "~/assets/images/avatar/orchid_oxt.png";
import p705 from "~/assets/images/avatar/origin_protocol_ogn.png";
import p706 from "~/assets/images/avatar/origintrail_trac.png";
import p183 from "~/assets/images/avatar/orkney_islands.png";
import p184 from "~/assets/images/avatar/ossetia.png";
import p707 from "~/assets/images/avatar/ouroboros_ouro.png";
import p708 from "~/assets/images/avatar/oxen_oxen.png";
import p709 from "~/assets/images/avatar/oxygen_oxy.png";
import p710 from "~/assets/images/avatar/pac_protocol_pac.png";
import p185 from "~/assets/images/avatar/pakistan.png";
import p186 from "~/assets/images/avatar/palau.png";
import p187 from "~/assets/images/avatar/palestine.png";
import p188 from "~/assets/images/avatar/panama.png";
import p716 from "~/assets/images/avatar/pancakeswap_cake.png";
import p189 from "~/assets/images/avatar/papua_new_guinea.png";
import p190 from "~/assets/images/avatar/paraguay.png";
import p711 from "~/assets/images/avatar/parsiq_prq.png";
import p717 from "~/assets/images/avatar/particl_part.png";
import p718 from "~/assets/images/avatar/pascal_pasc.png";
import p719 from "~/assets/images/avatar/patientory_ptoy.png";
import p712 from "~/assets/images/avatar/pax_gold_paxg.png";
import p720 from "~/assets/images/avatar/paxos_standard_pax.png";
import p721 from "~/assets/images/avatar/paypex_payx.png";
import p722 from "~/assets/images/avatar/paypie_ppp.png";
import p723 from "~/assets/images/avatar/pearl_pearl.png";
import p724 from "~/assets/images/avatar/peercoin_ppc.png";
import p713 from "~/assets/images/avatar/perl.eco_perl.png";
import p725 from "~/assets/images/avatar/perlin_perl.png";
import p726 from "~/assets/images/avatar/perpetual_protocol_perp.png";
import p727 from "~/assets/images/avatar/persistence_xprt.png";
import p191 from "~/assets/images/avatar/peru.png";
import p728 from "~/assets/images/avatar/phala_network_pha.png";
import p729 from "~/assets/images/avatar/phantasma_soul.png";
import p192 from "~/assets/images/avatar/philippines.png";
import p730 from "~/assets/images/avatar/pillar_plr.png";
import p731 from "~/assets/images/avatar/pinkcoin_pink.png";
import p732 from "~/assets/images/avatar/pirate_chain_arrr.png";
import p733 from "~/assets/images/avatar/pirl_pirl.png";
import p193 from "~/assets/images/avatar/pitcairn_islands.png";
import p714 from "~/assets/images/avatar/pivx_pivx.png";
import p715 from "~/assets/images/avatar/platincoin_plc.png";
import p734 from "~/assets/images/avatar/platoncoin_pltc.png";
import p735 from "~/assets/images/avatar/pluton_plu.png";
import p736 from "~/assets/images/avatar/pnetwork_pnt.png";
import p737 from "~/assets/images/avatar/poet_poe.png";
import p194 from "~/assets/images/avatar/poland.png";
import p738 from "~/assets/images/avatar/polis_polis.png";
import p739 from "~/assets/images/avatar/polkadot_dot.png";
import p740 from "~/assets/images/avatar/polkastarter_pols.png";
import p741 from "~/assets/images/avatar/polybius_plbt.png";
import p742 from "~/assets/images/avatar/polygon_matic.png";
import p743 from "~/assets/images/avatar/polymath_poly.png";
import p744 from "~/assets/images/avatar/polyswarm_nct.png";
import p745 from "~/assets/images/avatar/populous_ppt.png";
import p195 from "~/assets/images/avatar/portugal.png";
import p746 from "~/assets/images/avatar/poseidon_network_qqq.png";
import p747 from "~/assets/images/avatar/potcoin_pot.png";
import p748 from "~/assets/images/avatar/power_ledger_powr.png";
import p749 from "~/assets/images/avatar/presearch_pre.png";
import p750 from "~/assets/images/avatar/primecoin_xpm.png";
import p751 from "~/assets/images/avatar/prometeus_prom.png";
import p752 from "~/assets/images/avatar/propy_pro.png";
import p753 from "~/assets/images/avatar/proton_xpr.png";
import p285 from "~/assets/images/avatar/psg.png";
import p754 from "~/assets/images/avatar/ptokens_btc_pbtc.png";
import p196 from "~/assets/images/avatar/puerto_rico.png";
import p755 from "~/assets/images/avatar/pumapay_pma.png";
import p756 from "~/assets/images/avatar/pundi_x[new]_pundix.png";
import p757 from "~/assets/images/avatar/qash_qash.png";
import p197 from "~/assets/images/avatar/qatar.png";
import p758 from "~/assets/images/avatar/qlink_qlc.png";
import p759 from "~/assets/images/avatar/qtum_qtum.png";
import p760 from "~/assets/images/avatar/quant_qnt.png";
import p761 from "~/assets/images/avatar/quantstamp_qsp.png";
import p762 from "~/assets/images/avatar/quantum_resistant_ledger_qrl.png";
import p763 from "~/assets/images/avatar/quarkchain_qkc.png";
import p764 from "~/assets/images/avatar/qunqun_qun.png";
import p770 from "~/assets/images/avatar/radix_exrd.png";
import p771 from "~/assets/images/avatar/raiden_network_token_rdn.png";
import p772 from "~/assets/images/avatar/rally_rly.png";
import p765 from "~/assets/images/avatar/ramp_ramp.png";
import p11 from "~/assets/images/avatar/rapa_nui.png";
import p773 from "~/assets/images/avatar/rarible_rari.png";
import p774 from "~/assets/images/avatar/ravencoin_rvn.png";
import p775 from "~/assets/images/avatar/raydium_ray.png";
import p766 from "~/assets/images/avatar/rchain_rev.png";
import p286 from "~/assets/images/avatar/real_madrid.png";
import p777 from "~/assets/images/avatar/reddcoin_rdd.png";
import p776 from "~/assets/images/avatar/redfox_labs_rfox.png";
import p778 from "~/assets/images/avatar/reef_reef.png";
import p779 from "~/assets/images/avatar/refereum_rfr.png";
import p780 from "~/assets/images/avatar/ren_ren.png";
import p962 from "~/assets/images/avatar/renbtc_renbtc.png";
import p198 from "~/assets/images/avatar/republic_of_macedonia.png";
import p199 from "~/assets/images/avatar/republic_of_the_congo.png";
import p781 from "~/assets/images/avatar/request_req.png";
import p783 from "~/assets/images/avatar/reserve_rights_rsr.png";
import p782 from "~/assets/images/avatar/reserve_rsv.png";
import p784 from "~/assets/images/avatar/revain_rev.png";
import p767 from "~/assets/images/avatar/revv_revv.png";
import p785 from "~/assets/images/avatar/ripio_credit_network_rcn.png";
import p786 from "~/assets/images/avatar/rise_rise.png";
import p787 from "~/assets/images/avatar/rlc_rlc.png";
import p200 from "~/assets/images/avatar/romania.png";
import p768 from "~/assets/images/avatar/rsk_infrastructure_framework_rif.png";
import p769 from "~/assets/images/avatar/rsk_smart_bitcoin_rbtc.png";
import p788 from "~/assets/images/avatar/ruff_ruff.png";
import p201 from "~/assets/images/avatar/russia.png";
import p202 from "~/assets/images/avatar/rwanda.png";
import p789 from "~/assets/images/avatar/ryo_currency_ryo.png";
import p203 from "~/assets/images/avatar/saba_island.png";
import p793 from "~/assets/images/avatar/safemoon_safemoon.png";
import p794 from "~/assets/images/avatar/safepal_sfp.png";
import p204 from "~/assets/images/avatar/sahrawi_arab_democratic_republic.png";
import p795 from "~/assets/images/avatar/salt_salt.png";
import p796 from "~/assets/images/avatar/salus_sls.png";
import p205 from "~/assets/images/avatar/samoa.png";
import p206 from "~/assets/images/avatar/san_marino.png";
import p797 from "~/assets/images/avatar/santiment_san.png";
import p207 from "~/assets/images/avatar/sao_tome_and_prince.png";
import p798 from "~/assets/images/avatar/sapphire_sapp.png";
import p208 from "~/assets/images/avatar/sardinia.png";
import p209 from "~/assets/images/avatar/saudi_arabia.png";
import p210 from "~/assets/images/avatar/scotland.png";
import p799 from "~/assets/images/avatar/secret_scrt.png";
import p800 from "~/assets/images/avatar/seele_seele.png";
import p801 from "~/assets/images/avatar/selfkey_key.png";
import p211 from "~/assets/images/avatar/senegal.png";
import p802 from "~/assets/images/avatar/sentinel_dvpn.png";
import p212 from "~/assets/images/avatar/serbia.png";
import p803 from "~/assets/images/avatar/serum_srm.png";
import p213 from "~/assets/images/avatar/seychelles.png";
import p804 from "~/assets/images/avatar/sharetoken_shr.png";
import p790 from "~/assets/images/avatar/shib_shib.png";
import p805 from "~/assets/images/avatar/shift_shift.png";
import p806 from "~/assets/images/avatar/shipchain_ship.png";
import p807 from "~/assets/images/avatar/shroom_finance_shroom.png";
import p808 from "~/assets/images/avatar/shyft_network_shft.png";
import p809 from "~/assets/images/avatar/siacoin_sc.png";
import p810 from "~/assets/images/avatar/sibcoin_sib.png";
import p214 from "~/assets/images/avatar/sierra_leone.png";
import p215 from "~/assets/images/avatar/singapore.png";
import p811 from "~/assets/images/avatar/singulardtv_sngls.png";
import p812 from "~/assets/images/avatar/singularitynet_agix.png";
import p216 from "~/assets/images/avatar/sint_eustatius.png";
import p217 from "~/assets/images/avatar/sint_maarten.png";
import p813 from "~/assets/images/avatar/sirin_labs_token_srn.png";
import p791 from "~/assets/images/avatar/skale_network_skl.png";
import p814 from "~/assets/images/avatar/skycoin_sky.png";
import p218 from "~/assets/images/avatar/slovakia.png";
import p219 from "~/assets/images/avatar/slovenia.png";
import p815 from "~/assets/images/avatar/small_love_potion_slp.png";
import p816 from "~/assets/images/avatar/smartcash_smart.png";
import p817 from "~/assets/images/avatar/snowswap_snow.png";
import p818 from "~/assets/images/avatar/solana_sol.png";
import p819 from "~/assets/images/avatar/solarcoin_slr.png";
import p820 from "~/assets/images/avatar/sologenic_solo.png";
import p220 from "~/assets/images/avatar/solomon_islands.png";
import p221 from "~/assets/images/avatar/somalia.png";
import p222 from "~/assets/images/avatar/somaliland.png";
import p821 from "~/assets/images/avatar/sonm_snm.png";
import p822 from "~/assets/images/avatar/sophiatx_sphtx.png";
import p823 from "~/assets/images/avatar/sora_xor.png";
import p223 from "~/assets/images/avatar/south_africa.png";
import p224 from "~/assets/images/avatar/south_korea.png";
import p225 from "~/assets/images/avatar/south_sudan.png";
import p226 from "~/assets/images/avatar/spain.png";
import p824 from "~/assets/images/avatar/spankchain_spank.png";
import p227 from "~/assets/images/avatar/sri_lanka.png";
import p228 from "~/assets/images/avatar/st_barts.png";
import p229 from "~/assets/images/avatar/st_lucia.png";
import p230 from "~/assets/images/avatar/st_vincent_and_the_grenadines.png";
import p825 from "~/assets/images/avatar/stacks_stx.png";
import p826 from "~/assets/images/avatar/startcoin_start.png";
import p792 from "~/assets/images/avatar/stasis_euro_eurs.png";
import p827 from "~/assets/images/avatar/status_snt.png";
import p829 from "~/assets/images/avatar/steem_dollars_sbd.png";
import p828 from "~/assets/images/avatar/steem_steem.png";
import p830 from "~/assets/images/avatar/stellar_xlm.png";
import p964 from "~/assets/images/avatar/steth_lido_steth.png";
import p831 from "~/assets/images/avatar/storiqa_stq.png";
import p832 from "~/assets/images/avatar/storj_storj.png";
import p833 from "~/assets/images/avatar/stormx_stmx.png";
import p834 from "~/assets/images/avatar/straks_stak.png";
import p835 from "~/assets/images/avatar/stratis_strax.png";
import p836 from "~/assets/images/avatar/streamr_data.png";
import p837 from "~/assets/images/avatar/strike_strk.png";
import p838 from "~/assets/images/avatar/strong_strong.png";
import p839 from "~/assets/images/avatar/substratum_sub.png";
import p231 from "~/assets/images/avatar/sudan.png";
import p840 from "~/assets/images/avatar/sumokoin_sumo.png";
import p841 from "~/assets/images/avatar/superfarm_super.png";
import p232 from "~/assets/images/avatar/suriname.png";
import p963 from "~/assets/images/avatar/susd_susd.png";
import p842 from "~/assets/images/avatar/sushiswap_sushi.png";
import p843 from "~/assets/images/avatar/suterusu_suter.png";
import p233 from "~/assets/images/avatar/swaziland.png";
import p234 from "~/assets/images/avatar/sweden.png";
import p844 from "~/assets/images/avatar/swipe_sxp.png";
import p845 from "~/assets/images/avatar/swissborg_chsb.png";
import p846 from "~/assets/images/avatar/switcheo_swth.png";
import p235 from "~/assets/images/avatar/switzerland.png";
import p847 from "~/assets/images/avatar/symbol_xym.png";
import p848 from "~/assets/images/avatar/synthetix_snx.png";
import p849 from "~/assets/images/avatar/syntropy_noia.png";
import p236 from "~/assets/images/avatar/syria.png";
import p850 from "~/assets/images/avatar/syscoin_sys.png";
import p237 from "~/assets/images/avatar/taiwan.png";
import p238 from "~/assets/images/avatar/tajikistan.png";
import p239 from "~/assets/images/avatar/tanzania.png";
import p289 from "~/assets/images/avatar/tazmi_wallet.png";
import p854 from "~/assets/images/avatar/telcoin_tel.png";
import p855 from "~/assets/images/avatar/tellor_trb.png";
import p856 from "~/assets/images/avatar/telos_tlos.png";
import p857 from "~/assets/images/avatar/tenx_pay.png";
import p858 from "~/assets/images/avatar/tera_tera.png";
import p859 from "~/assets/images/avatar/ternio_tern.png";
import p860 from "~/assets/images/avatar/terra_luna.png";
import p861 from "~/assets/images/avatar/terra_virtua_kolect_tvk.png";
import p862 from "~/assets/images/avatar/terrausd_ust.png";
import p863 from "~/assets/images/avatar/tether_usdt.png";
import p864 from "~/assets/images/avatar/tezos_xtz.png";
import p240 from "~/assets/images/avatar/thailand.png";
import p865 from "~/assets/images/avatar/the_graph_grt.png";
import p866 from "~/assets/images/avatar/the_sandbox_sand.png";
import p867 from "~/assets/images/avatar/the_transfer_token_ttt.png";
import p868 from "~/assets/images/avatar/theta_fuel_tfuel.png";
import p851 from "~/assets/images/avatar/theta_theta.png";
import p852 from "~/assets/images/avatar/thorchain_rune.png";
import p869 from "~/assets/images/avatar/thorecoin_thr.png";
import p870 from "~/assets/images/avatar/thunder_token_tt.png";
import p241 from "~/assets/images/avatar/tibet.png";
import p871 from "~/assets/images/avatar/tierion_tnt.png";
import p872 from "~/assets/images/avatar/tigercash_tch.png";
import p873 from "~/assets/images/avatar/time_new_bank_tnb.png";
import p874 from "~/assets/images/avatar/titanswap_titan.png";
import p242 from "~/assets/images/avatar/togo.png";
import p243 from "~/assets/images/avatar/tokelau.png";
import p875 from "~/assets/images/avatar/tokenbox_tbx.png";
import p876 from "~/assets/images/avatar/tokenlon_network_token_lon.png";
import p877 from "~/assets/images/avatar/tokenomy_ten.png";
import p878 from "~/assets/images/avatar/tokenpay_tpay.png";
import p879 from "~/assets/images/avatar/tokes_tks.png";
import p880 from "~/assets/images/avatar/toko_token_tko.png";
import p881 from "~/assets/images/avatar/tomochain_tomo.png";
import p244 from "~/assets/images/avatar/tonga.png";
import p882 from "~/assets/images/avatar/torex_tor.png";
import p883 from "~/assets/images/avatar/torn_torn.png";
import p288 from "~/assets/images/avatar/tottenham.png";
import p245 from "~/assets/images/avatar/transnistria.png";
import p884 from "~/assets/images/avatar/travala.com_ava.png";
import p885 from "~/assets/images/avatar/trezarcoin_tzc.png";
import p886 from "~/assets/images/avatar/tribe_tribe.png";
import p246 from "~/assets/images/avatar/trinidad_and_tobago.png";
import p887 from "~/assets/images/avatar/trinity_network_credit_tnc.png";
import p853 from "~/assets/images/avatar/tron_trx.png";
import p888 from "~/assets/images/avatar/trueusd_tusd.png";
import p889 from "~/assets/images/avatar/trust_wallet_token_twt.png";
import p890 from "~/assets/images/avatar/trustswap_swap.png";
import p247 from "~/assets/images/avatar/tunisia.png";
import p248 from "~/assets/images/avatar/turkey.png";
import p249 from "~/assets/images/avatar/turkmenistan.png";
import p250 from "~/assets/images/avatar/turks_and_caicos.png";
import p891 from "~/assets/images/avatar/turtlecoin_trtl.png";
import p251 from "~/assets/images/avatar/tuvalu.png";
import p895 from "~/assets/images/avatar/ubiq_ubq.png";
import p252 from "~/assets/images/avatar/uganda.png";
import p253 from "~/assets/images/avatar/ukraine.png";
import p896 from "~/assets/images/avatar/ultiledger_ult.png";
import p897 from "~/assets/images/avatar/ultra_uos.png";
import p892 from "~/assets/images/avatar/uma_uma.png";
import p965 from "~/assets/images/avatar/unfederalreserve_ersdl.png";
import p898 from "~/assets/images/avatar/unibright_ubt.png";
import p899 from "~/assets/images/avatar/uniswap_uni.png";
import p254 from "~/assets/images/avatar/united_arab_emirates.png";
import p255 from "~/assets/images/avatar/united_kingdom.png";
import p256 from "~/assets/images/avatar/united_nations.png";
import p257 from "~/assets/images/avatar/united_states.png";
import p893 from "~/assets/images/avatar/unus_sed_leo_leo.png";
import p900 from "~/assets/images/avatar/uquid_coin_uqc.png";
import p258 from "~/assets/images/avatar/uruguay.png";
import p894 from "~/assets/images/avatar/usd_coin_usdc.png";
import p901 from "~/assets/images/avatar/utrum_oot.png";
import p902 from "~/assets/images/avatar/utrust_utk.png";
import p259 from "~/assets/images/avatar/uzbekistan.png";
import p966 from "~/assets/images/avatar/v.systems_vsys.png";
import p903 from "~/assets/images/avatar/vai_vai.png";
import p260 from "~/assets/images/avatar/vanuatu.png";
import p261 from "~/assets/images/avatar/vatican_city.png";
import p904 from "~/assets/images/avatar/vechain_vet.png";
import p906 from "~/assets/images/avatar/veil_veil.png";
import p907 from "~/assets/images/avatar/velas_vlx.png";
import p262 from "~/assets/images/avatar/venezuela.png";
import p909 from "~/assets/images/avatar/venus_bnb_vbnb.png";
import p910 from "~/assets/images/avatar/venus_reward_token_vrt.png";
import p908 from "~/assets/images/avatar/venus_xvs.png";
import p911 from "~/assets/images/avatar/verasity_vra.png";
import p912 from "~/assets/images/avatar/verge_xvg.png";
import p913 from "~/assets/images/avatar/vericoin_vrc.png";
import p914 from "~/assets/images/avatar/veritaseum_veri.png";
import p915 from "~/assets/images/avatar/vertcoin_vtc.png";
import p916 from "~/assets/images/avatar/veruscoin_vrsc.png";
import p905 from "~/assets/images/avatar/vethor_token_vtho.png";
import p917 from "~/assets/images/avatar/viacoin_via.png";
import p918 from "~/assets/images/avatar/vibe_vibe.png";
import p263 from "~/assets/images/avatar/vietnam.png";
import p264 from "~/assets/images/avatar/virgin_islands.png";
import p919 from "~/assets/images/avatar/vite_vite.png";
import p920 from "~/assets/images/avatar/voyager_token_vgx.png";
import p921 from "~/assets/images/avatar/vulcan_forged_pyr_pyr.png";
import p567 from "~/assets/images/avatar/vyn_vyn_network.png";
import p924 from "~/assets/images/avatar/wagerr_wgro.png";
import p265 from "~/assets/images/avatar/wales.png";
import p925 from "~/assets/images/avatar/waltonchain_wtc.png";
import p926 from "~/assets/images/avatar/wanchain_wan.png";
import p927 from "~/assets/images/avatar/waves_waves.png";
import p922 from "~/assets/images/avatar/wax_waxp.png";
import p928 from "~/assets/images/avatar/waykichain_wicc.png";
import p929 from "~/assets/images/avatar/wazirx_wrx.png";
import p930 from "~/assets/images/avatar/wepower_wpr.png";
import p287 from "~/assets/images/avatar/west_ham_united.png";
import p931 from "~/assets/images/avatar/whitecoin_xwc.png";
import p932 from "~/assets/images/avatar/wing_wing.png";
import p933 from "~/assets/images/avatar/wings_wings.png";
import p923 from "~/assets/images/avatar/winklink_win.png";
import p934 from "~/assets/images/avatar/wootrade_woo.png";
import p936 from "~/assets/images/avatar/wrapped_bitcoin_wbtc.png";
import p935 from "~/assets/images/avatar/wrapped_bnb_wbnb.png";
import p937 from "~/assets/images/avatar/wrapped_nxm_wnxm.png";
import p967 from "~/assets/images/avatar/xdai_stake.png";
import p940 from "~/assets/images/avatar/xenioscoin_xnc.png";
import p941 from "~/assets/images/avatar/xensor_xsr.png";
import p942 from "~/assets/images/avatar/xinfin_network_xdc.png";
import p943 from "~/assets/images/avatar/xmax_xmx.png";
import p944 from "~/assets/images/avatar/xpa_xpa.png";
import p938 from "~/assets/images/avatar/xrp_xrp.png";
import p945 from "~/assets/images/avatar/xtrabytes_xby.png";
import p939 from "~/assets/images/avatar/xyo_xyo.png";
import p969 from "~/assets/images/avatar/yearn.finance_yfi.png";
import p266 from "~/assets/images/avatar/yemen.png";
import p968 from "~/assets/images/avatar/youcash_youc.png";
import p946 from "~/assets/images/avatar/yoyow_yoyow.png";
import p267 from "~/assets/images/avatar/zambia.png";
import p947 from "~/assets/images/avatar/zb_token_zb.png";
import p950 from "~/assets/images/avatar/zcash_zec.png";
import p951 from "~/assets/images/avatar/zclassic_zcl.png";
import p952 from "~/assets/images/avatar/zel_zel.png";
import p953 from "~/assets/images/avatar/zelwin_zlw.png";
import p954 from "~/assets/images/avatar/zenon_znn.png";
import p948 from "~/assets/images/avatar/zeon_zeon.png";
import p955 from "~/assets/images/avatar/zilliqa_zil.png";
import p268 from "~/assets/images/avatar/zimbabwe.png";
import p949 from "~/assets/images/avatar/zkswap_zks.png";

/** Avatar key to picture. It has no prototype, so that it answers to its own keys only. */
export const AVATARS_DETAIL: Readonly<Partial<Record<string, number>>> = Object.assign(Object.create(null), {
  avatar_1: p0,
  avatar_2: p1,
  avatar_3: p2,
  avatar_4: p3,
  avatar_5: p4,
  avatar_6: p5,
  avatar_7: p6,
  avatar_8: p7,
  avatar_9: p8,
  algeria: p9,
  east_timor: p10,
  rapa_nui: p11,
  abkhazia: p12,
  afghanistan: p13,
  aland_islands: p14,
  albania: p15,
  american_samoa: p16,
  andorra: p17,
  angola: p18,
  anguilla: p19,
  antigua_and_barbuda: p20,
  argentina: p21,
  armenia: p22,
  aruba: p23,
  australia: p24,
  austria: p25,
  azerbaijan: p26,
  azores_islands: p27,
  bahamas: p28,
  bahrain: p29,
  balearic_islands: p30,
  bangladesh: p31,
  barbados: p32,
  basque_country: p33,
  belarus: p34,
  belgium: p35,
  belize: p36,
  benin: p37,
  bermuda: p38,
  bhutan: p39,
  bolivia: p40,
  bonaire: p41,
  bosnia_and_herzegovina: p42,
  botswana: p43,
  brazil: p44,
  british_columbia: p45,
  british_indian_ocean_territory: p46,
  british_virgin_islands: p47,
  brunei: p48,
  bulgaria: p49,
  burkina_faso: p50,
  burundi: p51,
  cambodia: p52,
  cameroon: p53,
  canada: p54,
  canary_islands: p55,
  cape_verde: p56,
  cayman_islands: p57,
  central_african_republic: p58,
  ceuta: p59,
  chad: p60,
  chile: p61,
  china: p62,
  cocos_island: p63,
  colombia: p64,
  comoros: p65,
  cook_islands: p66,
  corsica: p67,
  costa_rica: p68,
  croatia: p69,
  cuba: p70,
  curacao: p71,
  cyprus: p72,
  czech_republic: p73,
  democratic_republic_of_congo: p74,
  denmark: p75,
  djibouti: p76,
  dominica: p77,
  dominican_republic: p78,
  ecuador: p79,
  egypt: p80,
  el_salvador: p81,
  england: p82,
  equatorial_guinea: p83,
  eritrea: p84,
  estonia: p85,
  ethiopia: p86,
  european_union: p87,
  falkland_islands: p88,
  faroe_islands: p89,
  fiji: p90,
  finland: p91,
  france: p92,
  french_polynesia: p93,
  gabon: p94,
  galapagos_islands: p95,
  gambia: p96,
  georgia: p97,
  germany: p98,
  ghana: p99,
  gibraltar: p100,
  greece: p101,
  greenland: p102,
  grenada: p103,
  guam: p104,
  guatemala: p105,
  guernsey: p106,
  guinea_bissau: p107,
  guinea: p108,
  guyana: p109,
  haiti: p110,
  hawaii: p111,
  honduras: p112,
  hong_kong: p113,
  hungary: p114,
  iceland: p115,
  india: p116,
  indonesia: p117,
  iran: p118,
  iraq: p119,
  ireland: p120,
  isle_of_man: p121,
  israel: p122,
  italy: p123,
  ivory_coast: p124,
  jamaica: p125,
  japan: p126,
  jersey: p127,
  jordan: p128,
  kazakhstan: p129,
  kenya: p130,
  kiribati: p131,
  kosovo: p132,
  kuwait: p133,
  kyrgyzstan: p134,
  laos: p135,
  latvia: p136,
  lebanon: p137,
  lesotho: p138,
  liberia: p139,
  libya: p140,
  liechtenstein: p141,
  lithuania: p142,
  luxembourg: p143,
  macao: p144,
  madagascar: p145,
  madeira: p146,
  malawi: p147,
  malaysia: p148,
  maldives: p149,
  mali: p150,
  malta: p151,
  marshall_island: p152,
  martinique: p153,
  mauritania: p154,
  mauritius: p155,
  melilla: p156,
  mexico: p157,
  micronesia: p158,
  moldova: p159,
  monaco: p160,
  mongolia: p161,
  montenegro: p162,
  montserrat: p163,
  morocco: p164,
  mozambique: p165,
  myanmar: p166,
  namibia: p167,
  nato: p168,
  nauru: p169,
  nepal: p170,
  netherlands: p171,
  new_zealand: p172,
  nicaragua: p173,
  niger: p174,
  nigeria: p175,
  niue: p176,
  norfolk_island: p177,
  north_korea: p178,
  northern_cyprus: p179,
  northern_marianas_islands: p180,
  norway: p181,
  oman: p182,
  orkney_islands: p183,
  ossetia: p184,
  pakistan: p185,
  palau: p186,
  palestine: p187,
  panama: p188,
  papua_new_guinea: p189,
  paraguay: p190,
  peru: p191,
  philippines: p192,
  pitcairn_islands: p193,
  poland: p194,
  portugal: p195,
  puerto_rico: p196,
  qatar: p197,
  republic_of_macedonia: p198,
  republic_of_the_congo: p199,
  romania: p200,
  russia: p201,
  rwanda: p202,
  saba_island: p203,
  sahrawi_arab_democratic_republic: p204,
  samoa: p205,
  san_marino: p206,
  sao_tome_and_prince: p207,
  sardinia: p208,
  saudi_arabia: p209,
  scotland: p210,
  senegal: p211,
  serbia: p212,
  seychelles: p213,
  sierra_leone: p214,
  singapore: p215,
  sint_eustatius: p216,
  sint_maarten: p217,
  slovakia: p218,
  slovenia: p219,
  solomon_islands: p220,
  somalia: p221,
  somaliland: p222,
  south_africa: p223,
  south_korea: p224,
  south_sudan: p225,
  spain: p226,
  sri_lanka: p227,
  st_barts: p228,
  st_lucia: p229,
  st_vincent_and_the_grenadines: p230,
  sudan: p231,
  suriname: p232,
  swaziland: p233,
  sweden: p234,
  switzerland: p235,
  syria: p236,
  taiwan: p237,
  tajikistan: p238,
  tanzania: p239,
  thailand: p240,
  tibet: p241,
  togo: p242,
  tokelau: p243,
  tonga: p244,
  transnistria: p245,
  trinidad_and_tobago: p246,
  tunisia: p247,
  turkey: p248,
  turkmenistan: p249,
  turks_and_caicos: p250,
  tuvalu: p251,
  uganda: p252,
  ukraine: p253,
  united_arab_emirates: p254,
  united_kingdom: p255,
  united_nations: p256,
  united_states: p257,
  uruguay: p258,
  uzbekistan: p259,
  vanuatu: p260,
  vatican_city: p261,
  venezuela: p262,
  vietnam: p263,
  virgin_islands: p264,
  wales: p265,
  yemen: p266,
  zambia: p267,
  zimbabwe: p268,
  ac_milan: p269,
  as_roma: p270,
  ajax: p271,
  arsenal: p272,
  atletico_madrid: p273,
  barcelona: p274,
  bayern_munchen: p275,
  chelsea: p276,
  eveton: p277,
  germanyborussia_dortmund: p278,
  internazionale_milano: p279,
  juventus: p280,
  leicester_city: p281,
  liverpool: p282,
  manchester_city: p283,
  manchester_united: p284,
  psg: p285,
  real_madrid: p286,
  west_ham_united: p287,
  tottenham: p288,
  tazmi_wallet: p289,
  "0x_zrx": p290,
  "1inch_1inch": p291,
  "2key_network_2key": p292,
  "88mph_mph": p293,
  abbc_coin_abbc: p294,
  apenft_nft: p295,
  arpa_chain_arpa: p296,
  asd_btmx: p297,
  asta_asta: p298,
  axel_axel: p299,
  aave_aave: p300,
  aavegotchi_ghst: p301,
  achain_act: p302,
  adex_network_adx: p303,
  add_xyz_plt: p304,
  aeon_aeon: p305,
  aergo_aergo: p306,
  aeron_arnx: p307,
  aeternity_ae: p308,
  agoras_tokens_agrs: p309,
  agrello_delta_dlt: p310,
  aidos_kuneen_adk: p311,
  aion_aion: p312,
  airswap_ast: p313,
  akash_network_akt: p314,
  akropolis_akro: p315,
  algorand_algo: p316,
  alien_worlds_tlm: p317,
  alitas_alt: p318,
  all_sports_soc: p319,
  allsafe_asafe: p320,
  alpha_finance_lab_alpha: p321,
  amp_amp: p322,
  ampleforth_ampl: p323,
  ampleforth_governance_token_forth: p324,
  anchor_protocol_anc: p325,
  ankr_ankr: p326,
  apollo_currency_apl: p327,
  appcoins_appc: p328,
  aragon_ant: p329,
  arbitrum_eth: p330,
  arcblock_abt: p331,
  ardor_ardr: p332,
  ark_ark: p333,
  arweave_ar: p334,
  asch_xas: p335,
  "atari_token_atri-1": p336,
  atari_token_atri: p337,
  audius_audio: p338,
  augur_rep: p339,
  aurora_aoa: p340,
  auto_auto: p341,
  avalanche_avax: p342,
  axie_infinity_axs: p343,
  basic_basic: p344,
  blockv_vee: p345,
  bora_bora: p346,
  btu_protocol_btu: p347,
  bakerytoken_bake: p348,
  balancer_bal: p349,
  bancor_bnt: p350,
  band_protocol_band: p351,
  bankera_bnk: p352,
  barnbridge_bond: p353,
  basic_attention_token_bat: p354,
  beam_beam: p355,
  "beefy.finance_bifi": p356,
  belacoin_bela: p357,
  belt_finance_belt: p358,
  bibox_token_bix: p359,
  binance_coin_bnb: p360,
  binance_usd_busd: p361,
  bitmart_token_bmx: p362,
  bitshares_bts: p363,
  bittorrent_btt: p364,
  bitcoin_btc: p365,
  bitcoin_bep2_btcb: p366,
  bitcoin_cash_bch: p367,
  bitcoin_cash_abc_bcha: p368,
  bitcoin_diamond_bcd: p369,
  bitcoin_gold_btg: p370,
  bitcoin_plus_xbc: p371,
  bitcoin_private_btcp: p372,
  bitcoin_sv_bsv: p373,
  bitcoin_standard_hashrate_token_btcst: p374,
  bitcoinz_btcz: p375,
  bitcore_btx: p376,
  bitforex_token_bf: p377,
  bitpanda_ecosystem_token_best: p378,
  bitsend_bsd: p379,
  blackmoon_bmc: p380,
  blocknet_block: p381,
  blockstamp_bst: p382,
  blocktix_tix: p383,
  bluzelle_blz: p384,
  bonfida_fida: p385,
  boscoin_bos: p386,
  bottos_bto: p387,
  bounce_token_auction: p388,
  bounty0x_bnty: p389,
  burger_swap_burger: p390,
  burst_burst: p391,
  bytecoin_bcn: p392,
  bytom_btm: p393,
  coti_coti: p394,
  cardano_ada: p395,
  cargox_cxo: p396,
  carry_cre: p397,
  cartesi_ctsi: p398,
  casper_cspr: p399,
  celer_network_celr: p400,
  celo_celo: p401,
  celo_dollar_cusd: p402,
  celsius_cel: p403,
  centrality_cennz: p404,
  certik_ctk: p405,
  chainlink_link: p406,
  chainx_pcx: p407,
  chatcoin_chat: p408,
  chiliz_chz: p409,
  chimpion_bnana: p410,
  chromia_chr: p411,
  cindicator_cnd: p412,
  civic_cvc: p413,
  clams_clam: p414,
  cloakcoin_cloak: p415,
  cloudcoin_cce: p416,
  cobinhood_cob: p417,
  coinex_token_cet: p418,
  coinmetro_token_xcm: p419,
  colossusxt_colx: p420,
  commercium_cmm: p421,
  compound_comp: p422,
  compound_dai_cdai: p423,
  compound_ether_ceth: p424,
  compound_usd_coin_cusdc: p425,
  compound_usdt_cusdt: p426,
  conflux_network_cfx: p427,
  constellation_dag: p428,
  cortex_ctxc: p429,
  cosmos_atom: p430,
  counos_x_ccxx: p431,
  counterparty_xcp: p432,
  cream_finance_cream: p433,
  creditcoin_ctc: p434,
  credits_cs: p435,
  crown_crw: p436,
  crpt_crpt: p437,
  crust_network_cru: p438,
  cryptaldash_crd: p439,
  "crypto.com_coin_cro": p440,
  cube_cube: p441,
  curve_dao_token_crv: p442,
  cybermiles_cmt: p443,
  cybervein_cvt: p444,
  dao_maker_dao: p445,
  dia_dia: p446,
  dodo_dodo: p447,
  dai_dai: p448,
  dash_dash: p449,
  datum_dat: p450,
  dawn_protocol_dawn: p451,
  defichain_dfi: p452,
  decentraland_mana: p453,
  decred_dcr: p454,
  deepbrain_chain_dbc: p455,
  dego_finance_dego: p456,
  dent_dent: p457,
  dentacoin_dcn: p458,
  derivadao_ddx: p459,
  dether_dth: p460,
  digibyte_dgb: p461,
  digital_reserve_currency_drc: p462,
  digitalbits_xdb: p463,
  digitalnote_xdn: p464,
  digixdao_dgd: p465,
  divi_divi: p466,
  dmarket_dmt: p467,
  dock_dock: p468,
  doctors_coin_drs: p469,
  dogecoin_doge: p470,
  dragon_coins_drg: p471,
  dusk_network_dusk: p472,
  dvision_network_dvi: p473,
  efforce_wozx: p474,
  eos_eos: p475,
  eboostcoin_ebst: p476,
  edgeless_edg: p477,
  educare_ekt: p478,
  egoras_egr: p479,
  egretia_egt: p480,
  einsteinium_emc2: p481,
  elastos_ela: p482,
  electra_eca: p483,
  electroneum_etn: p484,
  elitium_eum: p485,
  ellaism_ella: p486,
  elrond_egld: p487,
  emercoin_emc: p488,
  empty_set_dollar_esd: p489,
  energi_nrg: p490,
  energy_web_token_ewt: p491,
  enigma_eng: p492,
  enjin_coin_enj: p493,
  enzyme_mln: p494,
  ergo_erg: p495,
  esbc_esbc: p496,
  ether_zero_etz: p497,
  ethereum_eth: p498,
  ethereum_classic_etc: p499,
  ethernity_chain_ern: p500,
  etherparty_fuel: p501,
  everipedia_iq: p502,
  exchange_union_xuc: p503,
  expanse_exp: p504,
  fc_barcelona_fan_token_bara: p505,
  fio_protocol_fio: p506,
  ftx_token_ftt: p507,
  funtoken_fun: p508,
  faceter_face: p509,
  factom_fct: p510,
  "fantom_ftm-1": p511,
  fantom_ftm: p512,
  feathercoin_ftc: p513,
  fei_protocol_fei: p514,
  "fetch.ai_fet": p515,
  filecoin_fil: p516,
  firo_firo: p517,
  flamingo_flm: p518,
  flow_flow: p519,
  frax_frax: p520,
  frax_share_fxs: p521,
  fujicoin_fjc: p522,
  function_x_fx: p523,
  fusion_fsn: p524,
  gala_gala: p525,
  galatasaray_fan_token_gal: p526,
  gamecredits_game: p527,
  gas_gas: p528,
  gatetoken_gt: p529,
  gemini_dollar_gusd: p530,
  genesis_vision_gvt: p531,
  gincoin_gin: p532,
  gitcoin_gtc: p533,
  global_social_chain_gsc: p534,
  gnosis_gno: p535,
  gobyte_gbx: p536,
  golem_glm: p537,
  golos_blockchain_gls: p538,
  gridcoin_grc: p539,
  grin_grin: p540,
  groestlcoin_grs: p541,
  gulden_nlg: p542,
  gxchain_gxc: p543,
  hex_hex: p544,
  husd_husd: p545,
  hacken_token_hai: p546,
  handshake_hns: p547,
  harmony_one: p548,
  hathor_htr: p549,
  haven_protocol_xhv: p550,
  hedera_hashgraph_hbar: p551,
  hedgetrade_hedg: p552,
  helium_hnt: p553,
  hifi_finance_mft: p554,
  high_performance_blockchain_hpp: p555,
  hive_hive: p556,
  hkka_finance_hakka: p557,
  hoge_finance_hoge: p558,
  holo_hot: p559,
  horizen_zen: p560,
  html_coin_html: p561,
  humanscape_hum: p562,
  huobi_btc_hbtc: p563,
  huobi_token_ht: p564,
  hush_hush: p565,
  hxro_hxro: p566,
  vyn_vyn_network: p567,
  hydro_hydro: p568,
  hypercash_hc: p569,
  icon_icx: p570,
  ino_coin_ino: p571,
  iost_iost: p572,
  iota_miota: p573,
  irisnet_iris: p574,
  idex_idex: p575,
  ignis_ignis: p576,
  injective_protocol_inj: p577,
  ink_ink: p578,
  insight_chain_inb: p579,
  internet_computer_icp: p580,
  internet_of_people_iop: p581,
  invictus_hyperion_fund_ihf: p582,
  iotex_iotx: p583,
  ion_ion: p584,
  iot_chain_itc: p585,
  iqeon_iqn: p586,
  just_jst: p587,
  karma_karma: p588,
  klayswap_protocol_ksp: p589,
  kok_kok: p590,
  kambria_kat: p591,
  "kanadecoin_kndc-1": p592,
  kanadecoin_kndc: p593,
  karbo_krb: p594,
  kardiachain_kai: p595,
  "kava.io_kava": p596,
  keep_network_keep: p597,
  kin_kin: p598,
  klaytn_klay: p599,
  kleros_pnk: p600,
  klever_klv: p601,
  komodo_kmd: p602,
  kucoin_token_kcs: p603,
  kusama_ksm: p604,
  kyber_network_crystal_legacy_knc: p605,
  lto_network_lto: p606,
  lamden_tau: p607,
  largo_coin_lrg: p608,
  latoken_la: p609,
  library_credit_lbc: p610,
  lido_dao_token_ldo: p611,
  likecoin_like: p612,
  linear_lina: p613,
  liquity_lqty: p614,
  liquity_usd_lusd: p615,
  lisk_lsk: p616,
  litecoin_ltc: p617,
  livepeer_lpt: p618,
  loom_network_loom: p619,
  loopring_lrc: p620,
  lunyr_lun: p621,
  lykke_lkk: p622,
  lympo_lym: p623,
  mantra_dao_om: p624,
  math_math: p625,
  mco_mco: p626,
  mvl_mvl: p627,
  mx_token_mx: p628,
  mxc_mxc: p629,
  maidsafecoin_maid: p630,
  maker_mkr: p631,
  marlin_pond: p632,
  masari_msr: p633,
  mask_network_mask: p634,
  massnet_mass: p635,
  mdex_mdx: p636,
  medibloc_med: p637,
  medishares_mds: p638,
  meetone_meetone: p639,
  metadium_meta: p640,
  metal_mtl: p641,
  metaverse_etp: p642,
  metronome_met: p643,
  "mil.k_mlk": p644,
  mimblewimblecoin_mwc: p645,
  mina_mina: p646,
  mirror_protocol_mir: p647,
  mirrored_apple_maapl: p648,
  mithril_mith: p649,
  mixin_xin: p650,
  moac_moac: p651,
  moeda_loyalty_points_mda: p652,
  molecular_future_mof: p653,
  monacoin_mona: p654,
  monero_xmr: p655,
  monetha_mth: p656,
  monnos_mns: p657,
  monolith_tkn: p658,
  moviebloc_mbl: p659,
  myneighboralice_alice: p660,
  myriad_xmy: p661,
  mysterium_myst: p662,
  near_protocol_near: p663,
  nem_xem: p664,
  nftx_nftx: p665,
  nkn_nkn: p666,
  nuls_nuls: p667,
  nxm_nxm: p668,
  naga_ngc: p669,
  namecoin_nmc: p670,
  nano_nano: p671,
  nav_coin_nav: p672,
  neblio_nebl: p673,
  nebulas_token_nas: p674,
  neo_neo: p675,
  nervos_network_ckb: p676,
  nest_protocol_nest: p677,
  neumark_neu: p678,
  neutrino_usd_usdn: p679,
  newyork_exchange_nye: p680,
  newscrypto_nwc: p681,
  newton_new: p682,
  nexo_nexo: p683,
  nimiq_nim: p684,
  nolimitcoin_nlc2: p685,
  nucypher_nu: p686,
  nucleus_vision_ncash: p687,
  numeraire_nmr: p688,
  nxt_nxt: p689,
  okb_okb: p690,
  omg_network_omg: p691,
  oasis_network_rose: p692,
  oax_oax: p693,
  ocean_protocol_ocean: p694,
  odem_ode: p695,
  okcash_ok: p696,
  omni_omni: p697,
  ongsocial_ong: p698,
  ontology_ont: p699,
  ontology_gas_ong: p700,
  optimism_op: p701,
  orbit_chain_orc: p702,
  orbs_orbs: p703,
  orchid_oxt: p704,
  origin_protocol_ogn: p705,
  origintrail_trac: p706,
  ouroboros_ouro: p707,
  oxen_oxen: p708,
  oxygen_oxy: p709,
  pac_protocol_pac: p710,
  parsiq_prq: p711,
  pax_gold_paxg: p712,
  "perl.eco_perl": p713,
  pivx_pivx: p714,
  platincoin_plc: p715,
  pancakeswap_cake: p716,
  particl_part: p717,
  pascal_pasc: p718,
  patientory_ptoy: p719,
  paxos_standard_pax: p720,
  paypex_payx: p721,
  paypie_ppp: p722,
  pearl_pearl: p723,
  peercoin_ppc: p724,
  perlin_perl: p725,
  perpetual_protocol_perp: p726,
  persistence_xprt: p727,
  phala_network_pha: p728,
  phantasma_soul: p729,
  pillar_plr: p730,
  pinkcoin_pink: p731,
  pirate_chain_arrr: p732,
  pirl_pirl: p733,
  platoncoin_pltc: p734,
  pluton_plu: p735,
  pnetwork_pnt: p736,
  poet_poe: p737,
  polis_polis: p738,
  polkadot_dot: p739,
  polkastarter_pols: p740,
  polybius_plbt: p741,
  polygon_matic: p742,
  polymath_poly: p743,
  polyswarm_nct: p744,
  populous_ppt: p745,
  poseidon_network_qqq: p746,
  potcoin_pot: p747,
  power_ledger_powr: p748,
  presearch_pre: p749,
  primecoin_xpm: p750,
  prometeus_prom: p751,
  propy_pro: p752,
  proton_xpr: p753,
  ptokens_btc_pbtc: p754,
  pumapay_pma: p755,
  "pundi_x[new]_pundix": p756,
  qash_qash: p757,
  qlink_qlc: p758,
  qtum_qtum: p759,
  quant_qnt: p760,
  quantstamp_qsp: p761,
  quantum_resistant_ledger_qrl: p762,
  quarkchain_qkc: p763,
  qunqun_qun: p764,
  ramp_ramp: p765,
  rchain_rev: p766,
  revv_revv: p767,
  rsk_infrastructure_framework_rif: p768,
  rsk_smart_bitcoin_rbtc: p769,
  radix_exrd: p770,
  raiden_network_token_rdn: p771,
  rally_rly: p772,
  rarible_rari: p773,
  ravencoin_rvn: p774,
  raydium_ray: p775,
  redfox_labs_rfox: p776,
  reddcoin_rdd: p777,
  reef_reef: p778,
  refereum_rfr: p779,
  ren_ren: p780,
  request_req: p781,
  reserve_rsv: p782,
  reserve_rights_rsr: p783,
  revain_rev: p784,
  ripio_credit_network_rcn: p785,
  rise_rise: p786,
  rlc_rlc: p787,
  ruff_ruff: p788,
  ryo_currency_ryo: p789,
  shib_shib: p790,
  skale_network_skl: p791,
  stasis_euro_eurs: p792,
  safemoon_safemoon: p793,
  safepal_sfp: p794,
  salt_salt: p795,
  salus_sls: p796,
  santiment_san: p797,
  sapphire_sapp: p798,
  secret_scrt: p799,
  seele_seele: p800,
  selfkey_key: p801,
  sentinel_dvpn: p802,
  serum_srm: p803,
  sharetoken_shr: p804,
  shift_shift: p805,
  shipchain_ship: p806,
  shroom_finance_shroom: p807,
  shyft_network_shft: p808,
  siacoin_sc: p809,
  sibcoin_sib: p810,
  singulardtv_sngls: p811,
  singularitynet_agix: p812,
  sirin_labs_token_srn: p813,
  skycoin_sky: p814,
  small_love_potion_slp: p815,
  smartcash_smart: p816,
  snowswap_snow: p817,
  solana_sol: p818,
  solarcoin_slr: p819,
  sologenic_solo: p820,
  sonm_snm: p821,
  sophiatx_sphtx: p822,
  sora_xor: p823,
  spankchain_spank: p824,
  stacks_stx: p825,
  startcoin_start: p826,
  status_snt: p827,
  steem_steem: p828,
  steem_dollars_sbd: p829,
  stellar_xlm: p830,
  storiqa_stq: p831,
  storj_storj: p832,
  stormx_stmx: p833,
  straks_stak: p834,
  stratis_strax: p835,
  streamr_data: p836,
  strike_strk: p837,
  strong_strong: p838,
  substratum_sub: p839,
  sumokoin_sumo: p840,
  superfarm_super: p841,
  sushiswap_sushi: p842,
  suterusu_suter: p843,
  swipe_sxp: p844,
  swissborg_chsb: p845,
  switcheo_swth: p846,
  symbol_xym: p847,
  synthetix_snx: p848,
  syntropy_noia: p849,
  syscoin_sys: p850,
  theta_theta: p851,
  thorchain_rune: p852,
  tron_trx: p853,
  telcoin_tel: p854,
  tellor_trb: p855,
  telos_tlos: p856,
  tenx_pay: p857,
  tera_tera: p858,
  ternio_tern: p859,
  terra_luna: p860,
  terra_virtua_kolect_tvk: p861,
  terrausd_ust: p862,
  tether_usdt: p863,
  tezos_xtz: p864,
  the_graph_grt: p865,
  the_sandbox_sand: p866,
  the_transfer_token_ttt: p867,
  theta_fuel_tfuel: p868,
  thorecoin_thr: p869,
  thunder_token_tt: p870,
  tierion_tnt: p871,
  tigercash_tch: p872,
  time_new_bank_tnb: p873,
  titanswap_titan: p874,
  tokenbox_tbx: p875,
  tokenlon_network_token_lon: p876,
  tokenomy_ten: p877,
  tokenpay_tpay: p878,
  tokes_tks: p879,
  toko_token_tko: p880,
  tomochain_tomo: p881,
  torex_tor: p882,
  torn_torn: p883,
  "travala.com_ava": p884,
  trezarcoin_tzc: p885,
  tribe_tribe: p886,
  trinity_network_credit_tnc: p887,
  trueusd_tusd: p888,
  trust_wallet_token_twt: p889,
  trustswap_swap: p890,
  turtlecoin_trtl: p891,
  uma_uma: p892,
  unus_sed_leo_leo: p893,
  usd_coin_usdc: p894,
  ubiq_ubq: p895,
  ultiledger_ult: p896,
  ultra_uos: p897,
  unibright_ubt: p898,
  uniswap_uni: p899,
  uquid_coin_uqc: p900,
  utrum_oot: p901,
  utrust_utk: p902,
  vai_vai: p903,
  vechain_vet: p904,
  vethor_token_vtho: p905,
  veil_veil: p906,
  velas_vlx: p907,
  venus_xvs: p908,
  venus_bnb_vbnb: p909,
  venus_reward_token_vrt: p910,
  verasity_vra: p911,
  verge_xvg: p912,
  vericoin_vrc: p913,
  veritaseum_veri: p914,
  vertcoin_vtc: p915,
  veruscoin_vrsc: p916,
  viacoin_via: p917,
  vibe_vibe: p918,
  vite_vite: p919,
  voyager_token_vgx: p920,
  vulcan_forged_pyr_pyr: p921,
  wax_waxp: p922,
  winklink_win: p923,
  wagerr_wgro: p924,
  waltonchain_wtc: p925,
  wanchain_wan: p926,
  waves_waves: p927,
  waykichain_wicc: p928,
  wazirx_wrx: p929,
  wepower_wpr: p930,
  whitecoin_xwc: p931,
  wing_wing: p932,
  wings_wings: p933,
  wootrade_woo: p934,
  wrapped_bnb_wbnb: p935,
  wrapped_bitcoin_wbtc: p936,
  wrapped_nxm_wnxm: p937,
  xrp_xrp: p938,
  xyo_xyo: p939,
  xenioscoin_xnc: p940,
  xensor_xsr: p941,
  xinfin_network_xdc: p942,
  xmax_xmx: p943,
  xpa_xpa: p944,
  xtrabytes_xby: p945,
  yoyow_yoyow: p946,
  zb_token_zb: p947,
  zeon_zeon: p948,
  zkswap_zks: p949,
  zcash_zec: p950,
  zclassic_zcl: p951,
  zel_zel: p952,
  zelwin_zlw: p953,
  zenon_znn: p954,
  zilliqa_zil: p955,
  aelf_elf: p956,
  ankreth_aeth: p957,
  bzx_protocol_bzrx: p958,
  botxcoin_botx: p959,
  district0x_dnt: p960,
  iexec_rlc_rlc: p961,
  renbtc_renbtc: p962,
  susd_susd: p963,
  steth_lido_steth: p964,
  unfederalreserve_ersdl: p965,
  "v.systems_vsys": p966,
  xdai_stake: p967,
  youcash_youc: p968,
  "yearn.finance_yfi": p969,
});
