import { links, type Wording } from '../../wording';

export const cs: Wording = [
  [],
  ['LICENČNÍ SMLOUVA S KONCOVÝM UŽIVATELEM'],
  [
    'UPOZORNĚNÍ NA ŘEŠENÍ SPORŮ. Tato smlouva se uzavírá mezi vámi a společností uvedenou jako výrobce na vašem zařízení a jeho obalu („my“, „nás“, „náš“). Pokud se neshodneme, platí článek 37: nejprve spolu hledáme řešení a teprve potom může rozhodnout soud. Než smlouvu přijmete, pozorně si tento článek přečtěte.',
  ],
  [
    '1. PŘEDMĚT SMLOUVY. Smlouva se vztahuje na tuto aplikaci, software běžící ve vašem úložném zařízení, online služby, které je propojují, a všechny aktualizace a návody, které k nim poskytujeme. Společně je nazýváme „Software“. „Zařízením“ se rozumí naše úložné zařízení, které se Softwarem používáte. „Obsahem“ se rozumějí fotografie, videa, dokumenty a jiné soubory, které vy nebo vámi pozvaní lidé uchováváte v Zařízení nebo posíláte prostřednictvím Softwaru. Software se vám licencuje, neprodává. Na samotné Zařízení se vztahuje vlastní omezená záruka.',
  ],
  [
    'KLEPNUTÍM NA „SOUHLASÍM“ NEBO INSTALACÍ ČI POUŽÍVÁNÍM SOFTWARU TUTO SMLOUVU PŘIJÍMÁTE. ZÁROVEŇ POTVRZUJETE, ŽE JSTE SI PŘEČETLI NAŠE PROHLÁŠENÍ O OCHRANĚ SOUKROMÍ NA ADRESE ',
    links.privacyInCapitals,
    ' A ŽE BUDETE DODRŽOVAT NAŠE ZÁSADY PŘIJATELNÉHO POUŽÍVÁNÍ NA ADRESE ',
    links.conductInCapitals,
    '.',
  ],
  [
    'POKUD SMLOUVU NEPŘIJÍMÁTE, SOFTWARE NEINSTALUJTE ANI NEPOUŽÍVEJTE. ZAŘÍZENÍ PAK MŮŽETE VRÁTIT PRODEJCI PODLE JEHO PODMÍNEK VRÁCENÍ A PRÁVA, KTERÝM SE VÁŠ NÁKUP ŘÍDÍ.',
  ],
  [
    'Smlouvu můžete přijmout, jen pokud jste dosáhli věku, kdy lze v místě vašeho bydliště uzavřít závaznou smlouvu. Jinak si ji musí přečíst a přijmout ji za vás rodič nebo jiný zákonný zástupce. Používáte-li Software pro podnik nebo jinou organizaci, přijímáte smlouvu jejím jménem a potvrzujete, že jste k tomu oprávněni; „vy“ pak znamená i tuto organizaci.',
  ],
  [
    '2. VAŠE LICENCE. Dodržujete-li smlouvu, smíte Software instalovat a používat v telefonech, tabletech a počítačích, které vlastníte nebo ovládáte, a ve svém Zařízení k ukládání, prohlížení, sdílení a ochraně Obsahu. Toto oprávnění je osobní, bezúplatné a nevýhradní a lze ho odejmout jen podle článku 23. Smíte si pořídit jednu záložní kopii instalovatelného Softwaru. Ponecháváme si všechna práva, která vám smlouva výslovně neuděluje.',
  ],
  [
    '3. SOUKROMÍ. Software ke své činnosti potřebuje některé informace o vás, vašem Zařízení a způsobu používání. Naše prohlášení o ochraně soukromí uvádí, co shromažďujeme, proč, jak dlouho to uchováváme a jaké máte možnosti. Najdete ho na adrese ',
    links.privacy,
    '. Váš Obsah zůstává ve vašem Zařízení. Nenahlížíme do něj, ledaže o to požádáte, například při žádosti o podporu, nebo nám to ukládá zákon.',
  ],
  [
    '4. PŘIJATELNÉ POUŽÍVÁNÍ. Odpovídáte za to, co se Softwarem děláte vy a vámi pozvaní lidé. Zavazujete se dodržovat naše zásady přijatelného používání, které jsou součástí smlouvy a jsou dostupné na adrese ',
    links.conduct,
    '. Zejména Software nepoužívejte k porušování zákona, poškozování či obtěžování jiných, šíření škodlivých programů ani k ukládání či sdílení materiálů, k nimž nemáte práva.',
  ],
  [
    '5. AKTUALIZACE. Můžeme poskytovat aktualizace, které opravují chyby, odstraňují bezpečnostní slabiny nebo přidávají, mění či odebírají funkce. V zájmu bezpečnosti Zařízení může Software aktualizace vyhledávat a instalovat, aniž by se pokaždé ptal; umožňuje-li nastavení Zařízení zvolit čas, vaše volba se respektuje. Některé funkce nemusí fungovat, dokud se aktualizace nenainstaluje. Aktualizace jsou součástí Softwaru a smlouva se vztahuje i na ně, nemají-li vlastní podmínky.',
  ],
  [
    '6. BEZPEČNOST. Snažíme se Software chránit před útoky, žádný připojený výrobek však není zcela bez rizika. Přispějte i vy: zvolte silné heslo, které jinde nepoužíváte, uchovávejte ho v tajnosti, včas instalujte aktualizace a odebírejte osoby a telefony, které už nemají mít přístup. Domníváte-li se, že někdo použil váš účet bez svolení, ihned nám to oznamte.',
  ],
  [
    'Najdete-li v Softwaru slabinu, nahlaste ji prosím nám dříve než jiným, abychom mohli ochránit všechny uživatele. Napište na ',
    links.securityMailInCapitals,
    ' nebo postupujte podle pokynů na adrese ',
    links.security,
    '. Nepodnikneme právní kroky proti nikomu, kdo hledá slabiny v dobré víře, nezasahuje do cizích dat a dá nám přiměřený čas k reakci.',
  ],
  [
    '7. VÁŠ ÚČET. Většina funkcí vyžaduje účet. Zavazujete se uvádět správné údaje, udržovat je aktuální a nesdělovat své heslo. Kdo Zařízení nastaví jako první, stává se jeho vlastníkem a může ostatní zvát, schvalovat a odebírat. Odpovídáte za vše, co se prostřednictvím vašeho účtu děje, ledaže jste nám jeho zneužití oznámili nebo jsme ho zavinili my.',
  ],
  [
    '8. VÁŠ OBSAH. Obsah patří vám nebo tomu, kdo vám dovolil ho užívat. Nenárokujeme si k němu vlastnictví. Dovolujete nám Obsah přenášet, převádět a zobrazovat jen v rozsahu nutném pro funkce, které používáte, například k vytvoření náhledu, odeslání souboru do telefonu nebo otevření sdíleného odkazu. Toto svolení končí smazáním Obsahu nebo vypnutím funkce.',
  ],
  [
    '9. SDÍLENÍ. O tom, kdo smí váš Obsah vidět, rozhodujete vy. Každý, kdo obdrží sdílený odkaz, ho může otevřít a předat dál, dokud ho neodeberete. Kdo si už uložil kopii, tomu zůstane i po ukončení sdílení. Než nasdílíte snímky jiných lidí, ujistěte se, že souhlasí.',
  ],
  [
    '10. CO NESMÍTE. Nedává-li vám zákon právo, které smlouva nemůže odejmout, nesmíte: (a) Software kopírovat, prodávat, pronajímat, půjčovat ani k němu udělovat podlicence; (b) měnit ho ani z něj vytvářet odvozená díla; (c) rozebírat ho, dekompilovat ani se jinak pokoušet získat zdrojový kód; (d) obcházet jeho zabezpečení nebo technická omezení; (e) odstraňovat oznámení o autorských právech nebo ochranných známkách; ani (f) používat ho k vytvoření konkurenčního výrobku.',
  ],
  [
    '11. SOFTWARE S OTEVŘENÝM ZDROJOVÝM KÓDEM. Některé části Softwaru zpřístupňují třetí osoby pod licencemi open source. Liší-li se taková licence od této smlouvy, platí pro tyto části místo ní. Příslušná oznámení a postup získání zdrojového kódu, máte-li na něj nárok, najdete v nastavení aplikace a v dokumentaci Zařízení.',
  ],
  [
    '12. SLUŽBY A APLIKACE TŘETÍCH OSOB. Software může spolupracovat se službami, aplikacemi a přístroji, které nevyrábíme, jako je cloudové úložiště, z něhož importujete soubory, nebo televizor, na němž přehráváte video. Odpovídají za ně jejich výrobci a jejich používání se řídí jejich podmínkami a pravidly ochrany soukromí. Mohou se změnit nebo skončit, a s nimi i funkce, které na nich závisejí.',
  ],
  [
    '13. MĚJTE DRUHOU KOPII. Každé úložné zařízení může selhat, ztratit se nebo se poškodit. Zařízení s jedinou kopií Obsahu není zálohou. Uchovávejte na jiném místě alespoň jednu další kopii všeho důležitého. Před resetem, opravou, vrácením nebo darováním Zařízení zkopírujte Obsah, který chcete zachovat, a pak Zařízení vymažte.',
  ],
  [
    '14. VZDÁLENÝ PŘÍSTUP. Abyste se k Zařízení dostali i mimo domov, může Software vést data přes naše servery nebo otevřít spojení přes váš router. Vzdálený přístup závisí na vašem připojení k internetu, nastavení sítě a službách, které neovládáme. Občas může být pomalý nebo nedostupný.',
  ],
  [
    '15. ZMĚNY ONLINE SLUŽEB. Online služby nebo jejich části můžeme měnit, omezit nebo ukončit, například kvůli změně techniky či zákona, abychom zabránili zneužití nebo proto, že skončila podpora Zařízení. Pokud změna připraví Zařízení o některou hlavní funkci, pokud možno vás včas upozorníme, abyste si mohli Obsah uložit. Obsah zůstává v Zařízení a v domácí síti je dostupný, dokud to Zařízení a jeho software umožňují.',
  ],
  [
    '16. NÁKLADY. Software je bezplatný, pokud před objednávkou jasně neuvedeme jinak. Poskytovatel internetu nebo mobilní operátor vám může účtovat data, která Software odesílá a přijímá. V nastavení aplikace můžete zálohování omezit na Wi-Fi.',
  ],
  [
    '17. VLASTNICTVÍ. Software, jeho vzhled a naše názvy, loga a ochranné známky patří nám nebo našim poskytovatelům licencí a jsou chráněny zákonem. Smlouva vám nedává právo naše názvy, loga ani ochranné známky užívat.',
  ],
  [
    '18. VAŠE NÁPADY. Váš názor rádi uslyšíme. Zaslaný návrh můžeme využít volně, bezúplatně a bez povinnosti mlčenlivosti. Neposílejte nám nápady, které si chcete nechat pro sebe.',
  ],
  ['Články 10, 17 až 21, 24 a 36 až 40 platí i po ukončení smlouvy.'],
  ['19. CO NEZARUČUJEME'],
  [
    'a. SOFTWARE SE POSKYTUJE „TAK, JAK JE“ A „PODLE DOSTUPNOSTI“. KROMĚ TOHO, CO SMLOUVA VÝSLOVNĚ SLIBUJE, MY ANI NAŠI DODAVATELÉ NEPOSKYTUJEME ŽÁDNÉ ZÁRUKY, AŤ VÝSLOVNÉ, PŘEDPOKLÁDANÉ NEBO ZÁKONNÉ.',
  ],
  [
    'b. ZEJMÉNA NEPOSKYTUJEME PŘEDPOKLÁDANOU ZÁRUKU PRODEJNOSTI, USPOKOJIVÉ JAKOSTI, VHODNOSTI K URČITÉMU ÚČELU, PRÁVNÍHO TITULU ANI NEPORUŠENÍ PRÁV.',
  ],
  [
    'c. NEZARUČUJEME, ŽE SOFTWARE BUDE VŽDY DOSTUPNÝ A BEZ CHYB, ŽE KAŽDÁ CHYBA BUDE OPRAVENA ANI ŽE SE OBSAH NIKDY NEZTRATÍ NEBO NEPOŠKODÍ.',
  ],
  [
    'd. ŽÁDNÉ ÚSTNÍ ANI PÍSEMNÉ SDĚLENÍ NAŠE, NAŠICH ZAMĚSTNANCŮ NEBO PRODEJCŮ NEZAKLÁDÁ ZÁRUKU, POKUD JI VÝSLOVNĚ PÍSEMNĚ NEPOTVRDÍME.',
  ],
  ['e. Tato vyloučení se nedotýkají omezené záruky na Zařízení ani zákonných práv, která máte jako kupující.'],
  ['20. MEZE NAŠÍ ODPOVĚDNOSTI'],
  [
    'a. MY ANI NAŠI DODAVATELÉ NEODPOVÍDÁME ZA NEPŘÍMÉ, NAHODILÉ, ZVLÁŠTNÍ, SANKČNÍ NEBO NÁSLEDNÉ ŠKODY, UŠLÝ ZISK, ZTRÁTU OBCHODNÍCH PŘÍLEŽITOSTÍ, ZTRÁTU ČI POŠKOZENÍ OBSAHU ANI ZA NÁKLADY NA JEHO OBNOVU NEBO NA NÁHRADU SOFTWARU.',
  ],
  [
    'b. VE VŠECH OSTATNÍCH PŘÍPADECH VÁM MY A NAŠI DODAVATELÉ PODLE TÉTO SMLOUVY ODPOVÍDÁME CELKEM NEJVÝŠE DO CENY, KTEROU JSTE ZAPLATILI ZA ZAŘÍZENÍ, S NÍMŽ SOFTWARE POUŽÍVÁTE.',
  ],
  [
    'c. TATO OMEZENÍ PLATÍ BEZ OHLEDU NA PRÁVNÍ DŮVOD NÁROKU, VČETNĚ NEDBALOSTI, A I KDYŽ JSME O MOŽNOSTI VZNIKU ŠKODY VĚDĚLI.',
  ],
  [
    'd. Nic v této smlouvě neomezuje ani nevylučuje naši odpovědnost za smrt nebo újmu na zdraví způsobenou naší nedbalostí, za podvod, za škodu způsobenou úmyslně či z hrubé nedbalosti ani za cokoli dalšího, u čeho zákon omezení nebo vyloučení odpovědnosti nedovoluje.',
  ],
  [
    '21. NÁROKY TŘETÍCH OSOB. Uplatní-li někdo vůči nám nárok proto, že jste Software používali v rozporu se smlouvou, nebo kvůli Obsahu, který jste uložili či sdíleli, zavazujete se nahradit nám vzniklou škodu a přiměřené náklady. Jste-li spotřebitel, platí to jen při vašem zavinění. O takovém nároku vás neprodleně uvědomíme a neurovnáme ho na vaše náklady, aniž bychom se vás zeptali.',
  ],
  [
    '22. DOBA TRVÁNÍ. Smlouva začíná jejím přijetím a trvá do ukončení podle článku 23. Můžete ji kdykoli ukončit tím, že Software smažete ze svých telefonů, tabletů a počítačů a přestanete ho používat v Zařízení.',
  ],
  [
    '23. KDY JI MŮŽEME UKONČIT MY. Váš přístup můžeme pozastavit nebo smlouvu ukončit, porušujete-li ji závažně či opakovaně nebo ukládá-li nám to zákon. Není-li dán naléhavý důvod, jako je ohrožení jiných, nejprve vám sdělíme, co není v pořádku, a poskytneme přiměřenou lhůtu k nápravě.',
  ],
  [
    '24. NÁSLEDKY UKONČENÍ. Ukončením smlouvy zaniká vaše oprávnění Software používat a musíte smazat všechny jeho kopie. Po přiměřené době můžeme smazat váš účet. Obsahu v Zařízení se to netýká; zkopírujte si ho, než Zařízení přestanete používat.',
  ],
  [
    '25. PŘEDÁNÍ ZAŘÍZENÍ. Prodáte-li nebo darujete Zařízení, smíte s ním předat i software, který v něm běží, pokud vymažete svůj Obsah, odeberete Zařízení ze svého účtu, neponecháte si kopie a nový vlastník přijme tuto smlouvu. Účet ani licenci k této aplikaci předat nelze.',
  ],
  [
    '26. VÝVOZ. Předpisy řady zemí omezují, kam lze Software posílat a kdo ho smí používat. Zavazujete se je dodržovat a potvrzujete, že nežijete v zemi ani nejste na seznamu osob, jimž Software nesmí být dodán.',
  ],
  [
    '27. ORGÁNY VEŘEJNÉ MOCI. Software je komerční počítačový software vyvinutý výhradně ze soukromých prostředků. Orgány veřejné moci k němu získávají jen práva, která smlouva dává každému jinému uživateli.',
  ],
  [
    '28. NEBEZPEČNÉ POUŽITÍ. Software není určen pro situace, v nichž by chyba mohla vést ke smrti, zranění nebo vážné škodě na majetku či životním prostředí, jako jsou zdravotnické přístroje, řízení vozidel či letadel nebo jaderná zařízení. Tam ho nepoužívejte.',
  ],
  [
    '29. PŘEDBĚŽNÉ VERZE. Můžeme nabízet funkce označené jako testovací, náhledové nebo beta. Nemusí fungovat správně a mohou se změnit nebo zmizet. Nepoužívejte je s Obsahem, jehož další kopii nemáte.',
  ],
  [
    '30. OBCHODY S APLIKACEMI. Stáhli-li jste aplikaci z obchodu s aplikacemi, uzavíráte smlouvu s námi, nikoli s provozovatelem obchodu. Provozovatel za aplikaci neodpovídá a není povinen ji udržovat ani podporovat. Musíte dodržovat i pravidla obchodu. Provozovatel se může tohoto článku dovolávat a vymáhat ho vůči vám.',
  ],
  [
    '31. AUTORSKÁ PRÁVA. Respektujte práci druhých. Domníváte-li se, že někdo prostřednictvím našich online služeb porušuje vaše autorská práva, pošlete nám oznámení s označením díla, místa jeho sdílení, vašimi kontaktními údaji a potvrzením správnosti informací. Můžeme znepřístupnit sdílený materiál a zrušit účty těch, kdo práva porušují opakovaně.',
  ],
  [
    '32. DĚTI. Děti smějí Software používat jen se svolením a pod dohledem rodiče nebo jiného zákonného zástupce, který za jejich jednání odpovídá. Vědomě nezřizujeme účty dětem, které nedosáhly věku, od něhož mohou podle zákona souhlasit s použitím svých údajů.',
  ],
  [
    '33. ZMĚNY SMLOUVY. Smlouvu můžeme změnit, změní-li se Software nebo zákon. Změnu, která je pro vás podstatná, vám oznámíme v aplikaci nebo e-mailem před její účinností a požádáme vás o přijetí nového znění. Nepřijmete-li ho, můžete Software přestat používat podle článku 22. Změna nikdy nepůsobí zpětně.',
  ],
  [
    '34. VZÁJEMNÁ KOMUNIKACE. Oznámení vám můžeme posílat v aplikaci nebo na e-mailovou adresu vašeho účtu. Nás zastihnete přes stránku nápovědy v aplikaci nebo poštou na adrese uvedené na obalu Zařízení.',
  ],
  [
    '35. POSTOUPENÍ SMLOUVY. Smlouvu můžeme postoupit jiné společnosti, která Software převezme, nezkrátí-li se tím vaše práva. Vy ji smíte postoupit jen podle článku 25.',
  ],
  [
    '36. ROZHODNÉ PRÁVO. Smlouva se řídí právem státu, v němž má sídlo společnost uvedená na Zařízení, s vyloučením kolizních norem. Úmluva OSN o smlouvách o mezinárodní koupi zboží se nepoužije. Jste-li spotřebitel, zůstává vám i ochrana kogentních předpisů státu vašeho bydliště.',
  ],
  [
    '37. ŘEŠENÍ NESHOD. Pokud se něco pokazí, obraťte se nejprve na nás: většinu potíží naše podpora rychle vyřeší. Nenajdeme-li společně řešení do 60 dnů poté, co jste nám napsali, může se kterákoli strana obrátit na soud. Jste-li spotřebitel, můžete podat žalobu u soudu v místě svého bydliště a my vás můžeme žalovat pouze tam. Předpisy umožňující obrátit se na orgán ochrany spotřebitele nebo mediátora nejsou dotčeny.',
  ],
  [
    '38. ČÁSTEČNÁ NEPLATNOST; VZDÁNÍ SE PRÁVA. Shledá-li soud část smlouvy neplatnou, zbytek platí dál. Neuplatníme-li právo ihned, nevzdáváme se ho.',
  ],
  [
    '39. PRÁVA SPOTŘEBITELŮ. Články 19 a 20 platí jen v rozsahu povoleném zákonem. Mnohé země dávají spotřebitelům práva, která nelze smlouvou omezit ani vyloučit, a tato smlouva tak nečiní. Jste-li spotřebitel, zůstávají vám všechna práva podle předpisů místa vašeho bydliště.',
  ],
  [
    '40. ÚPLNÉ UJEDNÁNÍ. Tato smlouva je spolu se zásadami přijatelného používání úplným ujednáním mezi vámi a námi o Softwaru a nahrazuje všechna dřívější. Byla-li přeložena, platí znění v jazyce, v němž jste ji přijali, nestanoví-li právo místa vašeho bydliště jinak.',
  ],
];
